/*
 * Makes a new spec from servings and weight alone, without any source.
 */
import { createSpec } from '@/services/recipes/specs'

import { NewSpecForm } from './NewSpecForm'

export const SpecCreate = () => <NewSpecForm send={createSpec} more={{ specNameSource: 1 }} />
