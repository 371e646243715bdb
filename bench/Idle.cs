/*
 * A component with two public values whose per-frame hook does nothing.
 */
using Emberwold.Engine;

namespace Emberwold.Bench;

internal sealed class Idle : Component
{
    public float speed;
    public string label = "";

    protected internal override void OnFrame()
    {
    }
}
