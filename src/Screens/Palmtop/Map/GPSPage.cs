/*
 * Drives a camera whose picture is the map. Wheel and slider only set targetScroll, and OnFrame
 * eases the camera's FlatSize towards it; dragging and the sticks move the camera through Shift,
 * and OnFrame then holds it near the level. OnStarted takes the camera out of the page, so from
 * then on the page must switch it on and off and destroy it itself. OnPageStateChanged tells
 * listeners such as PlayerMarker when to show.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The palmtop's map: the level from above, to be dragged and zoomed, also in a pause.</summary>
public sealed class GPSPage : Component, IClosePalmtopHandler
{
    /// <summary>Outlive the palmtop, which is made anew each time.</summary>
    private static bool scrollSet;
    /// <summary>
    /// The FlatSize that the camera is heading for, kept between minZoom and maxZoom; with 5 and 40
    /// it begins at 22.5.
    /// </summary>
    private static float targetScroll;

    /// <summary>How much higher the camera sees after a notch of the wheel, in metres.</summary>
    private const float WheelStep = 5f;

    [Authored] private float zoomSpeed = 10f;
    [Authored] private float minZoom = 5f;
    [Authored] private float maxZoom = 40f;
    [Authored] private RectTransform mapImage = null!;

    private Slider? slider;
    private Camera? mapCamera;
    private TerrainRenderer? terrain;

    /// <summary>The map has come or gone.</summary>
    public static event Action<bool>? OnPageStateChanged;

    public Vector3 MapCenter
    {
        // A terrain's position is its corner, so half its size leads to the middle. Without a
        // terrain the MapBounds serve.
        get => terrain == null ? (Bounds.Min + Bounds.Max) * 0.5f : terrain.Transform.Position + (terrain.Terrain!.Size * 0.5f);
    }

    public Vector3 Size => terrain == null ? Bounds.Max - Bounds.Min : terrain.Terrain!.Size;

    private static Bounds Bounds => MapBounds.Instance.Bounds;

    public void OnDrag(PointerEvent pointer)
    {
        if (mapCamera != null)
        {
            Shift(mapCamera, pointer.Delta / mapImage.Scale.X);
        }
    }

    /// <summary>
    /// Scrolling up shows less of the level: one notch takes 22.5 to 17.5.
    /// </summary>
    public void OnZoom(PointerEvent pointer) => OnZoomScrollChanged(targetScroll - (pointer.ScrollDelta.Y * WheelStep));

    public void OnZoomScrollChanged(float scroll) => targetScroll = Math.Clamp(scroll, minZoom, maxZoom);

    /// <summary>
    /// The palmtop lives on for a while after closing, so the page is turned off here and doesn't
    /// wait for its end.
    /// </summary>
    public void OnClose() => Entity.SetActive(false);

    protected override void OnStarted()
    {
        MapBounds.Instance.RecalculateBounds();
        slider = Entity.GetInChildren<Slider>();
        slider.IfExists()?.onChanged.Add(OnZoomScrollChanged);
        if (Entity.GetInChildren<Camera>() is { } found)
        {
            TakeCamera(found);
        }

        terrain = Objects.FindFirst<TerrainRenderer>();
        if (!scrollSet)
        {
            scrollSet = true;
            targetScroll = (minZoom + maxZoom) * 0.5f;
        }
    }

    protected override void OnEnabled()
    {
        // The camera no longer lies under the page, so turning the page on or off doesn't reach
        // it.
        mapCamera.IfExists()?.Entity.SetActive(true);
        OnPageStateChanged?.Invoke(true);
    }

    protected override void OnDisabled()
    {
        mapCamera.IfExists()?.Entity.SetActive(false);
        OnPageStateChanged?.Invoke(false);
    }

    protected override void OnRemoved()
    {
        if (mapCamera != null)
        {
            Objects.Destroy(mapCamera.Entity);
        }
    }

    protected override void OnFrame()
    {
        if (mapCamera == null)
        {
            return;
        }

        const float StickSpeed = 700f;
        // The minus makes the view follow the stick, as Shift moves the picture. Real time keeps
        // this going in a pause.
        Shift(mapCamera, (zt_Input.LeftStick + zt_Input.RightStick) * -StickSpeed * Time.RealFrame);
        // At speed 10 a frame of 0.02 seconds covers a fifth of what is left. The limit of 1 keeps
        // a long frame from overshooting.
        mapCamera.FlatSize += (targetScroll - mapCamera.FlatSize) * MathF.Min(1f, Time.RealFrame * zoomSpeed);
        if (slider != null)
        {
            slider.Value = targetScroll;
        }

        Vector3 place = mapCamera.Transform.Position;
        float high = mapCamera.FlatSize;
        mapCamera.Transform.Position = new Vector3(
            Hold(place.X, MapCenter.X, Size.X - (high * mapCamera.Aspect)), place.Y, Hold(place.Z, MapCenter.Z, Size.Z - high));
    }

    /// <summary>It looks at the level from outside the page, which folds up when it goes.</summary>
    private void TakeCamera(Camera found)
    {
        const int Width = 1020, Height = 580;
        mapCamera = found;
        found.Transform.SetParent(null, keepWorldPose: false);
        found.Target = new RenderTexture(Width, Height);
        found.ComponentEnabled = true;
        if (mapImage.Entity.Get<RawImage>() is { } image)
        {
            image.Texture = found.Target;
        }
    }

    /// <summary>Moves the picture, in layout units.</summary>
    private void Shift(Camera mapCamera, Vector2 way)
    {
        Rect area = mapImage.Rect;
        Vector3 shift = (way.Y / area.Height * Flatten(mapCamera.Transform.Up))
            + (way.X / area.Width * mapCamera.Aspect * Flatten(mapCamera.Transform.Right));
        // FlatSize is half the height in view. A drag over a tenth of the picture's height at
        // FlatSize 20 moves the camera by 2 * 20 * 0.1 = 4 metres, against the drag, so that the
        // ground stays under the pointer.
        mapCamera.Transform.Position -= 2f * mapCamera.FlatSize * shift;
    }

    private static Vector3 Flatten(Vector3 way)
    {
        way.Y = 0f;
        // A direction that was purely vertical has nothing left to normalize and gives zero, not
        // NaN.
        return way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : Vector3.Zero;
    }

    private static float Hold(float value, float middle, float reach)
    {
        // The reach is negative when the view is larger than the level; without Abs the limits
        // would change places and Clamp would throw.
        return Math.Clamp(value, middle - MathF.Abs(reach), middle + MathF.Abs(reach));
    }
}
