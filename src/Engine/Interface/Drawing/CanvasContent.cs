/*
 * Keeps the graphics of one canvas in flat lists and turns them into meshes. Refresh gathers the
 * lists again if the canvas is marked stale, works out alpha and mask areas from the top down, and
 * redraws each visible graphic whose state has changed. Draw then passes on the meshes of the
 * visible ones, and FindHit searches the same entries backwards for the pointer. Entries refer to
 * groups and masks by index, so the three lists are cleared and gathered together. Refresh has to
 * run before Draw, as it alone sets IsVisible.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// What one canvas shows: its graphics in drawing order with the groups, masks and raycasters above each. The lists are
/// gathered when the hierarchy has changed; a graphic's triangles are made anew only when something about it has.
/// </summary>
internal sealed class CanvasContent(Canvas canvas)
{
    private readonly List<Entry> _entries = new();
    /// <summary>
    /// Index 0 is a root without a CanvasGroup. Here and in the masks, whatever is above stands
    /// earlier in the list.
    /// </summary>
    private readonly List<Group> _groups = new();
    private readonly List<MaskNode> _masks = new();

    public Canvas Canvas { get; } = canvas;

    /// <summary>Brings all triangles up to date.</summary>
    public void Refresh(GraphicPainter painter)
    {
        bool isOnScreen = Canvas.Mode == CanvasMode.Screen;
        RefreshStructure();
        RefreshGroups();
        Matrix4x4 toCanvas = GetWorldToCanvas(isOnScreen);
        RefreshMasks(toCanvas, isOnScreen);
        // Goes by reference because Entry is a struct, and IsVisible set on a copy would be lost.
        // The list must not change its length while the span is in use.
        foreach (ref Entry entry in CollectionsMarshal.AsSpan(_entries))
        {
            Graphic graphic = entry.Graphic;
            float alpha = _groups[entry.Group].Alpha * graphic.FadedAlpha;
            entry.IsVisible = alpha > 0f;
            if (!entry.IsVisible)
            {
                continue;
            }

            RectTransform rectangle = graphic.Rectangle;
            Rect? mask = entry.Mask < 0 ? null : _masks[entry.Mask].Area;
            int materialChanges = graphic.Material is { } material ? material.ChangeCount : 0;
            // Holds what the mesh was made from. The atlas's age belongs to it because texture
            // places in the mesh are void once the atlas starts afresh.
            var state = new DrawnState(graphic.Version, rectangle.ChangeCount, alpha, mask, painter.Atlas.Age, materialChanges);
            if (graphic.Drawn == state)
            {
                continue;
            }

            // Set before drawing, so a graphic that throws is left alone until its state changes
            // and doesn't fail again in every Refresh.
            graphic.Drawn = state;
            Matrix4x4 matrix = rectangle.LocalToWorld * toCanvas;
            if (graphic.Shift != Vector2.Zero)
            {
                // The left matrix acts first on row vectors, so the shift counts in the graphic's
                // own space, before its turn and scale.
                matrix = Matrix4x4.CreateTranslation(new Vector3(graphic.Shift, 0f)) * matrix;
            }

            painter.Begin(graphic.Mesh, matrix, mask, alpha, isOnScreen);
            try
            {
                graphic.Draw(painter);
            }
            catch (Exception error)
            {
                Log.Exception(error, graphic);
            }
        }
    }

    public void Draw(OverlayPainter painter)
    {
        foreach (ref Entry entry in CollectionsMarshal.AsSpan(_entries))
        {
            if (entry.IsVisible)
            {
                entry.Graphic.Mesh.Draw(painter);
            }
        }
    }

    /// <summary>The topmost graphic at a point of the screen that catches pointers, or none.</summary>
    public Graphic? FindHit(Vector2 point)
    {
        // A pointer may ask before the next Refresh, so lists and groups are brought up to date
        // here too. Mask areas aren't needed, as IsInMask asks the rectangles themselves.
        RefreshStructure();
        RefreshGroups();
        // Later entries are drawn over earlier ones, so the first match from the end is the
        // topmost.
        for (int i = _entries.Count - 1; i >= 0; i--)
        {
            Entry entry = _entries[i];
            // A graphic without a raycaster on its node or above never matches, since null fails
            // the pattern. IsVisible plays no part.
            bool isOpen = entry.Graphic is { IsLive: true, CatchesPointer: true } && entry.Raycaster is { IsLive: true }
                && _groups[entry.Group].BlocksPointer;
            if (isOpen && entry.Graphic.Rectangle.ContainsScreenPoint(point) && IsInMask(entry.Mask, point))
            {
                return entry.Graphic;
            }
        }

        return null;
    }

    /// <summary>
    /// Climbs from the innermost mask outwards, and the point must lie in each. For -1, which means
    /// no mask, it is true at once.
    /// </summary>
    private bool IsInMask(int mask, Vector2 point)
    {
        for (; mask >= 0; mask = _masks[mask].Above)
        {
            if (!_masks[mask].Rectangle.ContainsScreenPoint(point))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Meshes of other canvases are made in the canvas's own space. If its matrix has no inverse,
    /// as with a scale of 0, they stay in world space.
    /// </summary>
    private Matrix4x4 GetWorldToCanvas(bool isOnScreen)
    {
        // On the screen the world of a canvas is the window itself.
        return !isOnScreen && Matrix4x4.Invert(Canvas.Rectangle.LocalToWorld, out Matrix4x4 inverse) ? inverse : Matrix4x4.Identity;
    }

    private void RefreshStructure()
    {
        if (!Canvas.IsStructureStale)
        {
            return;
        }

        // Reset first, so that a change marked during the gathering isn't lost.
        Canvas.IsStructureStale = false;
        _entries.Clear();
        _masks.Clear();
        _groups.Clear();
        _groups.Add(new Group(null, 0));
        Collect(Canvas.Transform, 0, -1, null);
    }

    /// <summary>
    /// Adds a node before its children and siblings in their order, which makes the drawing order.
    /// An inactive node drops its whole branch.
    /// </summary>
    private void Collect(Transform node, int group, int mask, Raycaster? raycaster)
    {
        Entity entity = node.Entity;
        if (!entity.IsActive)
        {
            return;
        }

        // A mask clips what lies below its node; the node's own graphics keep the mask from above.
        int maskBelow = mask;
        IReadOnlyList<Component> components = entity.Components;
        for (int i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case Canvas { ComponentEnabled: false }:
                    return;
                case CanvasGroup { ComponentEnabled: true } added:
                    _groups.Add(new Group(added, group));
                    group = _groups.Count - 1;
                    break;
                case Raycaster nearer:
                    // The nearest raycaster replaces the one above even if it isn't live; FindHit
                    // then passes over what depends on it.
                    raycaster = nearer;
                    break;
                case Mask { ComponentEnabled: true } when node is RectTransform rectangle:
                    _masks.Add(new MaskNode(rectangle, mask));
                    maskBelow = _masks.Count - 1;
                    break;
            }
        }

        // A second pass, so that a group or raycaster counts for the node's graphics wherever it
        // stands among the components.
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Graphic { ComponentEnabled: true } graphic)
            {
                _entries.Add(new Entry(graphic, group, mask, raycaster));
            }
        }

        for (int i = 0; i < node.ChildCount; i++)
        {
            Collect(node.GetChild(i), group, maskBelow, raycaster);
        }
    }

    /// <summary>
    /// One pass is enough, as the group above is already worked out: 0.5 within 0.5 gives 0.25. The
    /// loop starts at 1 because the root has no subject and keeps its first values.
    /// </summary>
    private void RefreshGroups()
    {
        Span<Group> groups = CollectionsMarshal.AsSpan(_groups);
        for (int i = 1; i < groups.Length; i++)
        {
            ref Group group = ref groups[i];
            ref Group above = ref groups[group.Above];
            group.Alpha = above.Alpha * group.Subject!.Alpha;
            group.BlocksPointer = above.BlocksPointer && group.Subject.BlocksPointer;
        }
    }

    private void RefreshMasks(in Matrix4x4 toCanvas, bool isOnScreen)
    {
        Span<MaskNode> masks = CollectionsMarshal.AsSpan(_masks);
        for (int i = 0; i < masks.Length; i++)
        {
            ref MaskNode mask = ref masks[i];
            Rect area = mask.Rectangle.Rect;
            Matrix4x4 matrix = mask.Rectangle.LocalToWorld * toCanvas;
            Vector2 a = Vector2.Transform(area.Min, matrix);
            Vector2 b = Vector2.Transform(area.Max, matrix);
            // A negative scale can swap the corners, so they are put in order again.
            Vector2 min = Vector2.Min(a, b);
            Vector2 max = Vector2.Max(a, b);
            // Edges on the screen go to whole pixels: 10.4 to 99.6 becomes 10 to 100.
            mask.Area = isOnScreen ? Rect.FromCorners(Vector2.Round(min), Vector2.Round(max)) : Rect.FromCorners(min, max);
            if (mask.Above >= 0)
            {
                // The area above is already clipped by those above it, so one intersection covers
                // the whole chain.
                mask.Area = mask.Area.Intersect(masks[mask.Above].Area);
            }
        }
    }

    /// <summary>
    /// IsVisible starts as false, so a newly gathered entry isn't drawn until Refresh has seen it.
    /// </summary>
    private struct Entry(Graphic graphic, int group, int mask, Raycaster? raycaster)
    {
        public readonly Graphic Graphic = graphic;
        public readonly int Group = group;
        public readonly int Mask = mask;
        public readonly Raycaster? Raycaster = raycaster;
        public bool IsVisible;
    }

    private struct Group(CanvasGroup? subject, int above)
    {
        public readonly CanvasGroup? Subject = subject;
        public readonly int Above = above;
        public float Alpha = 1f;
        public bool BlocksPointer = true;
    }

    private struct MaskNode(RectTransform rectangle, int above)
    {
        public readonly RectTransform Rectangle = rectangle;
        public readonly int Above = above;
        /// <summary>
        /// In the canvas's space, and up to date only after RefreshMasks.
        /// </summary>
        public Rect Area;
    }
}
