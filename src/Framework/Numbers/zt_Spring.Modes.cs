/*
 * Connects the spring's State to one property of its transform, chosen by Mode. RefreshUpdateMode
 * does two things for the mode: it loads State from the property and picks the method that writes
 * State back. The pick is kept in m_UpdateFunc, so a new Mode takes effect on writing only once
 * RefreshUpdateMode has run.
 */
namespace Emberwold;

public sealed partial class zt_Spring
{
    /// <summary>The property of the transform that the spring reads first and writes at each step.</summary>
    public enum UpdateMode
    {
        Position,
        /// <summary>
        /// Additive modes add State to the current value at each call, while the plain ones
        /// overwrite it. With a local X of 5 and a State X of 2, Position gives 2;
        /// PositionAdditiveLocal gives 7, then 9 at the next call.
        /// </summary>
        PositionAdditiveLocal,
        PositionAdditiveGlobal,
        PositionAdditiveSelf,
        Rotation,
        RotationAdditiveLocal,
        RotationAdditiveGlobal,
        Scale,
        ScaleAdditiveLocal,
    }

    /// <summary>Takes over a changed <see cref="Mode"/> and reads the state anew.</summary>
    public void RefreshUpdateMode()
    {
        // Stays in place for a value outside the enum, in which case State isn't touched either.
        UpdateDelegate write = None;
        switch (Mode)
        {
            case UpdateMode.Position:
                State = m_Transform.LocalPosition;
                write = Position;
                break;
            case UpdateMode.PositionAdditiveLocal:
                State = m_Transform.LocalPosition;
                write = PositionAdditiveLocal;
                break;
            case UpdateMode.PositionAdditiveGlobal:
                State = m_Transform.Position;
                write = PositionAdditiveGlobal;
                break;
            case UpdateMode.PositionAdditiveSelf:
                // Read in world space like the global mode, because the write also goes to the
                // world position; only the direction of State is interpreted differently.
                State = m_Transform.Position;
                write = PositionAdditiveSelf;
                break;
            case UpdateMode.Rotation:
                State = m_Transform.LocalEulerAngles;
                write = Rotation;
                break;
            case UpdateMode.RotationAdditiveLocal:
                State = m_Transform.LocalEulerAngles;
                write = RotationAdditiveLocal;
                break;
            case UpdateMode.RotationAdditiveGlobal:
                State = m_Transform.EulerAngles;
                write = RotationAdditiveGlobal;
                break;
            case UpdateMode.Scale:
                State = m_Transform.LocalScale;
                write = Scale;
                break;
            case UpdateMode.ScaleAdditiveLocal:
                State = m_Transform.LocalScale;
                write = ScaleAdditiveLocal;
                break;
        }

        // Without automatic updates State has still been read above, but the stored delegate does
        // nothing. It is set to a method in either case, so calling it needs no null check after
        // this.
        m_UpdateFunc = m_AutoUpdate ? write : None;
    }

    private static void None()
    {
    }

    private void Position() => m_Transform.LocalPosition = State;

    private void PositionAdditiveLocal() => m_Transform.LocalPosition += State;

    private void PositionAdditiveGlobal() => m_Transform.Position += State;

    /// <summary>
    /// State is taken along the transform's own axes and turned into world axes first, so the same
    /// State moves a turned transform another way.
    /// </summary>
    private void PositionAdditiveSelf() => m_Transform.Position += m_Transform.DirectionToWorld(State);

    private void Rotation() => m_Transform.LocalEulerAngles = State;

    private void RotationAdditiveLocal() => m_Transform.LocalEulerAngles += State;

    private void RotationAdditiveGlobal() => m_Transform.EulerAngles += State;

    private void Scale() => m_Transform.LocalScale = State;

    private void ScaleAdditiveLocal() => m_Transform.LocalScale += State;
}
