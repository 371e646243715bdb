using System;

namespace Emberwold.WorldMachine;

/// <summary>Objects of this very class are part of a machine's snapshot; see <see cref="SerializedStateMachine"/>.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SerializableStateMachineObjectAttribute : Attribute;
