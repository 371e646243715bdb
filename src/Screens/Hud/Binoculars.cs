/*
 * Changes the main camera's field of view, where a smaller angle looks nearer. The two buttons and
 * the OnUpdateZoom event both lead to ZoomIn and ZoomOut, which check the limits before Zoom sets
 * the angle and plays the sound. Open and Close add and remove the listener for the event, so they
 * belong in pairs.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What one sees through the binoculars: a mask over the view, and two buttons that change how near it is.</summary>
public sealed class Binoculars : BaseUIWindow
{
    private const float WidestFOV = 30f;

    [Authored] private Transform? mask;
    [Authored] private Button? zoomIn;
    [Authored] private Button? zoomOut;

    /// <summary>Degrees; from there on it gets no nearer.</summary>
    [Authored] private int minFOV = 5;
    [Authored] private int zoomStep = 5;

    private Camera? m_camera;

    private Camera Camera => m_camera == null ? m_camera = CameraExtention.GetDisabledMainCamera()! : m_camera;

    public void ZoomIn()
    {
        float nearer = Camera.FieldOfView - zoomStep;
        // The lower limit is tested before the step: with the defaults 10 goes to 5, and there it
        // stops. The second test keeps any step size from bringing the angle to 1 or below.
        if (Camera.FieldOfView > minFOV && nearer > 1f)
        {
            Zoom(nearer);
        }
    }

    public void ZoomOut()
    {
        if (Camera.FieldOfView < WidestFOV)
        {
            Zoom(Camera.FieldOfView + zoomStep);
        }
    }

    public void UpdateZoom(int direction)
    {
        if (direction >= 1)
        {
            ZoomIn();
        }
        else
        {
            // Everything below 1 zooms out, 0 included.
            ZoomOut();
        }
    }

    public void Open()
    {
        EventManager.Instance.OnUpdateZoom += UpdateZoom;
        SetActive(true);
    }

    public override void Close()
    {
        EventManager.Instance.OnUpdateZoom -= UpdateZoom;
        SetActive(false);
    }

    /// <summary>Shows only the buttons, so that the player can place them.</summary>
    public void StartEditButtons()
    {
        // Adds no listener for the zoom event, unlike Open. StopEditButtons has to follow, or the
        // mask stays hidden at the next Open.
        mask.IfExists()?.Entity.SetActive(false);
        SetActive(true);
    }

    public void StopEditButtons()
    {
        mask.IfExists()?.Entity.SetActive(true);
        SetActive(false);
    }

    protected override void OnStarted()
    {
        zoomIn.IfExists()?.onClick.Add(ZoomIn);
        zoomOut.IfExists()?.onClick.Add(ZoomOut);
    }

    /// <summary>
    /// For a window that is removed while open; if it was closed before, this does nothing.
    /// </summary>
    protected override void OnRemoved() => EventManager.Instance.OnUpdateZoom -= UpdateZoom;

    private void Zoom(float fieldOfView)
    {
        Camera.FieldOfView = fieldOfView;
        AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.zoom);
    }
}
