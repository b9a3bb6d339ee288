import { createSpec } from '@/services/recipes/specs'

import { NewSpecForm } from './NewSpecForm'

export const SpecCreate = () => <NewSpecForm send={(spec) => createSpec({ ...spec, specNameSource: 1 })} />
