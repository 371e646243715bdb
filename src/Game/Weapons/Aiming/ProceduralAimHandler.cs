using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Moves a weapon, hands and all, so that the eye looks over one of its sights. Clips know the iron sights only; each other sight
/// brings a handler of its own, and one of them counts at a time.
/// </summary>
public sealed class ProceduralAimHandler : Component
{
    [Authored] private string id = "";
    [Authored] private bool isEnabled = true;

    /// <summary>Metres a second, and the pace of the turn.</summary>
    [Authored] private float zoomSpeed = 3f;
    [Authored] private float outOfZoomSpeed = 3f;
    [Authored] private Vector3 aimedPosition;
    [Authored] private Vector3 aimedRotation;

    private Transform? root;
    private Vector3 initialPosition;
    private Quaternion initialRotation;
    private Vector3 targetPosition;
    private Quaternion targetRotation;
    private float currentSpeed;
    private bool isAllowed = true;

    public string Id => id;

    public bool IsEnabled
    {
        get => isEnabled;
        set => isEnabled = value;
    }

    /// <summary>Aims, or takes the weapon down.</summary>
    public void SetAimState(bool aimed)
    {
        if (isAllowed)
        {
            targetPosition = aimed ? aimedPosition : initialPosition;
            targetRotation = aimed ? Angles.ToRotation(aimedRotation) : initialRotation;
            currentSpeed = aimed ? zoomSpeed : outOfZoomSpeed;
        }
    }

    /// <summary>Makes this the handler that counts.</summary>
    public void Enable()
    {
        Entity.Parent!.GetAllInChildren<ProceduralAimHandler>().ForEach(static handler => handler.isEnabled = false);
        isEnabled = true;
    }

    protected override void OnCreated()
    {
        root = Entity.GetInParents<Weapon>().IfExists()?.Transform;
        if (root != null)
        {
            initialPosition = targetPosition = root.LocalPosition;
            initialRotation = targetRotation = root.LocalRotation;
            currentSpeed = zoomSpeed;
            EventManager.Instance.OnZoomAllowmentStateChanged += OnZoomAllowmentChanged;
        }
    }

    protected override void OnFrame()
    {
        if (!isEnabled || root == null)
        {
            return;
        }

        float step = currentSpeed * Time.Frame;
        Vector3 way = targetPosition - root.LocalPosition;
        if (way == Vector3.Zero && root.LocalRotation == targetRotation)
        {
            return;
        }

        root.LocalPosition = way.Length() <= step ? targetPosition : root.LocalPosition + (Vector3.Normalize(way) * step);
        root.LocalRotation = Quaternion.Slerp(root.LocalRotation, targetRotation, float.Min(step, 1f));
    }

    /// <summary>A weapon is drawn as it is held.</summary>
    protected override void OnDisabled()
    {
        if (root != null)
        {
            SetAimState(false);
            root.LocalPosition = initialPosition;
            root.LocalRotation = initialRotation;
        }
    }

    protected override void OnRemoved() => EventManager.Instance.OnZoomAllowmentStateChanged -= OnZoomAllowmentChanged;

    private void OnZoomAllowmentChanged(bool allowed)
    {
        if (!allowed)
        {
            SetAimState(false);
        }

        isAllowed = allowed;
    }
}
