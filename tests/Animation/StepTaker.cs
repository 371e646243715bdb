/*
 * Adds up the root motion as velocity times seconds, without moving the body, and counts the calls
 * of Count.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class StepTaker : Component, IRootMotion
{
    public Vector3 Way { get; private set; }

    public int Counted { get; private set; }

    public void Count() => Counted++;

    public void OnRootMotion(Vector3 velocity, Quaternion turn, float seconds) => Way += velocity * seconds;
}
