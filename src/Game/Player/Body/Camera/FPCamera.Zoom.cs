using System;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPCamera
{
    public float RenderingFieldOfView = 60f;

    /// <summary>Seconds that a change of the field of view takes.</summary>
    public float RenderingZoomDamping = 0.2f;

    protected float m_FinalZoomTime;
    protected float m_ZoomOffset;

    /// <summary>As of the last two physics steps; frames show what lies between.</summary>
    private float _fieldOfView;
    private float _formerFieldOfView;

    /// <summary>What the camera was given last.</summary>
    private float _shownFieldOfView;

    /// <summary>Degrees added to the field of view, from the next change of the zoom on.</summary>
    public float ZoomOffset
    {
        get => m_ZoomOffset;
        set => m_ZoomOffset = value;
    }

    private float TargetFieldOfView => RenderingFieldOfView + ZoomOffset;

    /// <summary>Goes over to the target within the damping time.</summary>
    public virtual void Zoom() => m_FinalZoomTime = (float)Time.Now + RenderingZoomDamping;

    public virtual void SnapZoom()
    {
        Camera.FieldOfView = _shownFieldOfView = _fieldOfView = _formerFieldOfView = TargetFieldOfView;
    }

    public void RefreshZoom()
    {
        float share = 1f - ((m_FinalZoomTime - (float)Time.Now) / RenderingZoomDamping);
        _fieldOfView = SmoothStep(_fieldOfView, TargetFieldOfView, share);
    }

    protected virtual void UpdateZoom()
    {
        if (m_FinalZoomTime > (float)Time.Now)
        {
            RenderingZoomDamping = MathF.Max(RenderingZoomDamping, 0.01f);
            RefreshZoom();
        }
    }

    protected virtual void OnStart_Zoom()
    {
        if (Player != null)
        {
            Player.Run.Stop();
        }
    }

    protected virtual bool CanStart_Run() => Player == null || !Player.Zoom.Active;

    /// <summary>While it doesn't change by itself, others may change it: the binoculars do.</summary>
    private void ShowZoom(float share)
    {
        float fieldOfView = _formerFieldOfView + ((_fieldOfView - _formerFieldOfView) * share);
        if (_shownFieldOfView != fieldOfView)
        {
            Camera.FieldOfView = _shownFieldOfView = fieldOfView;
        }
    }

    private static float SmoothStep(float from, float to, float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        return from + ((to - from) * share * share * (3f - (2f * share)));
    }
}
