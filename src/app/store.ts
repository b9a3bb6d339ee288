/*
 * Joins the models into one store and then hands that store to `persist`. Code that depends on the
 * last run's state has to await `restored` first, as the tests of the update check do.
 */
import { ModelEffectError, reportError } from '@/core/errors'
import { EndedError } from '@/core/Failure'
import { sms } from '@/screens/account/sms'
import { customIngredientLibrary } from '@/screens/ingredients/customIngredientLibrary'
import { record } from '@/screens/lanes/shared/record'
import { storeModel } from '@/screens/mall/storeModel'
import { runAccredit } from '@/screens/orders/runAccredit'
import { recipe } from '@/screens/recipe-editor/model/recipe'
import { home } from '@/screens/recipes/home'
import { describeFailure } from '@/services/http/failures'
import { app } from '@/store/app'
import { login } from '@/store/login'
import { createModelStore } from '@/store/modelStore'
import { org } from '@/store/org'
import { persist } from '@/store/persist'
import { user } from '@/store/user'

/** The one store of the app; code outside screens reaches it through `@/core/state`. */
export const store = createModelStore({
  models: [app, org, login, user, record, home, recipe, storeModel, runAccredit, customIngredientLibrary, sms],
  onError: (failure) => {
    // An `EndedError` is dropped here without a report. Other failures are turned into text by
    // `describeFailure` and wrapped, so the report carries a `ModelEffectError` and not the
    // failure itself.
    if (!(failure instanceof EndedError)) reportError(new ModelEffectError(describeFailure(failure)))
  },
})

/** Settles once the last run's state is back. */
export const restored = persist(store)
