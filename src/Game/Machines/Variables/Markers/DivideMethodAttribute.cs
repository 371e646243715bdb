/*
 * Marks the method by which a class of variables divides.
 */
using System;

namespace Emberwold.WorldMachine;

[AttributeUsage(AttributeTargets.Method)]
public sealed class DivideMethodAttribute : Attribute;
