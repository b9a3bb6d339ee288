/*
 * Mounts the back element in a real two-screen stack that starts on its second screen. A press
 * must first leave the route as it is, and then call a handler once one has been put into the
 * route's parameters.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { navigationRef } from '@/core/navigation'

import { HeaderBack } from './HeaderBack'

test('a back press asks the screen, and never goes back by itself', () => {
  const Stack = createNativeStackNavigator()
  render(
    <NavigationContainer ref={navigationRef} initialState={{ routes: [{ name: 'List' }, { name: 'Editor' }] }}>
      <Stack.Navigator>
        <Stack.Screen name="List">{() => null}</Stack.Screen>
        <Stack.Screen name="Editor">{() => <HeaderBack />}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  )
  // No handler exists yet, so nothing may happen, although "List" lies beneath and could be gone
  // back to.
  fireEvent.press(screen.getByLabelText('返回'))
  expect(navigationRef.getCurrentRoute()?.name).toBe('Editor')
  const onBack = jest.fn()
  // The navigator would rather have plain data in its parameters.
  jest.spyOn(console, 'warn').mockReturnValue()
  // `act` lets the screen render with its new parameters before the next press.
  act(() => navigationRef.setParams({ onBack } as never))
  fireEvent.press(screen.getByLabelText('返回'))
  expect(onBack).toHaveBeenCalledTimes(1)
})
