/*
 * Decides which lamps light a camera's view and passes them to the shaders. PrepareLampShadows
 * runs once a frame for the main camera; ChooseLamps then fills _lamps and _lampShares for each
 * view, BindLamps uploads the lamp map, and SetLamps writes the same choice into the view block. A
 * lamp's index in the sorted list is its slot in the shares, the map and the block alike, so the
 * list must not change between these steps. The torch is handled apart from the list.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <content>Which lamps light a view.</content>
public sealed partial class Drawing
{
    /// <summary>
    /// Sorted by falling weight and possibly longer than the block has slots; FindShare needs the
    /// first lamp that is left out.
    /// </summary>
    private readonly List<(Light Light, float Weight)> _lamps = new();
    private readonly float[] _lampShares = new float[ViewBlock.LampCount];
    private bool _isEyeInRoom;
    private LampMap? _lampMap;
    private LampShadows? _lampShadows;

    /// <summary>Adds the spheres round all that moves and throws a shadow.</summary>
    internal void AddMovingCasters(List<Vector4> spheres)
    {
        Skins.AddCasters(spheres);
        foreach (MeshGroup group in Groups)
        {
            if (group.CastsShadow)
            {
                // Resting instances stand first in a group: with a RestingCount of 5 among 8,
                // those at 5, 6 and 7 are added.
                spheres.AddRange(group.Spheres[group.RestingCount..]);
            }
        }
    }

    private void PrepareLampShadows(Camera camera)
    {
        // Borrows the shared view with all layers, so the camera's mask hides no lamp's shadow
        // here; DrawView sets the view again afterwards.
        _view.Set(camera.GetToClip(), camera.Transform.Position, LayerMask.All, 1f);
        _lampShadows!.Update(this, _view);
    }

    /// <summary>Takes the lamps that do most to the picture, and notes which places they reach.</summary>
    private void ChooseLamps(Camera camera)
    {
        _lamps.Clear();
        if (camera.OwnLight is not null)
        {
            // The empty list makes SetLamps write no lamps for this camera.
            return;
        }

        Vector3 eye = camera.Transform.Position;
        Shelter? room = FindShelter(eye, out _);
        _isEyeInRoom = room is not null;
        foreach (Light light in Lights)
        {
            if (light.Shines && light.Kind != LightKind.Spot && _view.Sees(light.Sphere)
                && light.GetWeight(this, eye, room) is var weight and > 0f)
            {
                _lamps.Add((light, weight));
            }
        }

        _lamps.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        _lampMap?.Begin(eye, room?.Heights);
        for (int i = 0; i < Math.Min(_lamps.Count, ViewBlock.LampCount); i++)
        {
            // Shares can be found only after the sorting. A lamp with a share of 0 keeps its slot
            // but is black there, and is left out of the view and the map.
            Light light = _lamps[i].Light;
            _lampShares[i] = FindShare(light, _lamps[i].Weight, eye, room);
            if (_lampShares[i] > 0f)
            {
                _view.AddLight(light.Sphere);
                _lampMap?.Add(i, light.Transform.Position, light.Range, light.Intensity, light.FindRoom(this)?.Heights);
            }
        }

        if (_lampShadows?.Torch is { } torch)
        {
            _view.SetTorch(new LightCone(torch));
        }
    }

    private void BindLamps()
    {
        _lampMap!.Upload();
        _lampShadows!.Bind();
    }

    /// <summary>How much of a lamp's light there is: lamps that come and go do so slowly, so that nobody sees it.</summary>
    private float FindShare(Light light, float weight, Vector3 eye, Shelter? room)
    {
        float share = LampMap.GetShare(light.Transform.Position - eye, light.Range);
        if (_lamps.Count > ViewBlock.LampCount)
        {
            // A lamp fades by its lead over the first one left out: with a weight of 1 there, 1.1
            // gives half and 1.2 or more the full light. Two lamps that change places at this
            // border are thus both dark at that moment.
            share *= Math.Clamp(((weight / _lamps[ViewBlock.LampCount].Weight) - 1f) * 5f, 0f, 1f);
        }

        // From outside a room one would see the light of a lamp without shadows come through the walls.
        if (_lampShadows is not null && light.HasShadows && light.FindRoom(this) is { } own && !ReferenceEquals(own, room))
        {
            // Out of reach of its own room's walls, such a lamp is only as bright as its shadow is
            // strong, so one of strength 0 gives no light.
            _lampShadows.Find(light, out float strength);
            share *= strength * own.GetLampShare(Vector3.Distance(light.Transform.Position, eye));
        }

        return share;
    }

    private void SetLamps(ref ViewBlock block)
    {
        block.LampArea = _lampMap!.Area;
        for (int i = 0; i < Math.Min(_lamps.Count, ViewBlock.LampCount); i++)
        {
            Light light = _lamps[i].Light;
            int row = _lampShadows!.Find(light, out float strength);
            bool staysOutside = _isEyeInRoom && light.FindRoom(this) is null;
            // The sign of the range carries a flag: a lamp outside every room gets a negative one
            // while the eye is in a room, so a range of 8 becomes -8.
            block.LampPlaces[i] = new Vector4(light.Transform.Position, staysOutside ? -light.Range : light.Range);
            // One number holds both row and strength: row 2 at strength 0.5 gives 2.495. The
            // factor 0.99 keeps full strength at 2.99, short of the next row.
            block.LampColors[i] = new Vector4(light.Brightness * _lampShares[i], row + (strength * 0.99f));
        }

        for (int row = 0; row < LampShadows.Rows; row++)
        {
            ReadOnlySpan<Vector3> places = _lampShadows!.GetSidePlaces(row);
            for (int side = 0; side < places.Length; side++)
            {
                // Rows lie one after the other, each with room for LampRow.Sides places, so a row
                // must not have more than that.
                block.SidePlaces[(row * LampRow.Sides) + side] = new Vector4(places[side], 0f);
            }
        }

        // Without a torch these fields stay 0, as the block starts out.
        if (_lampShadows!.Torch is { } torch)
        {
            block.TorchToMap = _lampShadows.TorchToMap;
            block.TorchPlace = new Vector4(torch.Transform.Position, torch.Range);
            block.TorchColor = new Vector4(torch.Brightness, torch.Shadows ? 1f : 0f);
            // The cosine is of half the opening angle: a beam of 60° gives cos 30°, about 0.87.
            block.TorchBeam = new Vector4(torch.Transform.Forward, MathF.Cos(torch.Angle * 0.5f * Angles.ToRadians));
        }
    }
}
