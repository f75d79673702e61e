/*
 * Puts EmpireIso on globalThis, where code without imports can reach it.
 */
import { EmpireIso } from './empire-iso';

Object.assign(globalThis, { EmpireIso });
