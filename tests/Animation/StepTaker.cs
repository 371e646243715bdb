using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class StepTaker : Component, IRootMotion
{
    public Vector3 Way { get; private set; }

    public void OnRootMotion(Vector3 velocity, Quaternion turn, float seconds) => Way += velocity * seconds;
}
