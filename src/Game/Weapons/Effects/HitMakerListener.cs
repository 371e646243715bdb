/*
 * Searches its parents once a frame from OnEnabled on, then passes each shot of the maker it found
 * to onShoot until it is disabled.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>Below a <see cref="HitMaker"/>, also one that is only added later: hands on the ways of its shots.</summary>
public class HitMakerListener : Component
{
    [Authored] private GameEvent<ShotSegment> onShoot = new();

    private HitMaker? hitMaker;
    private Routine? search;

    public GameEvent<ShotSegment> OnShootEvent => onShoot;

    public void OnShoot(ShotSegment segment) => onShoot.Raise(segment);

    protected override void OnEnabled() => search = StartRoutine(FindHitMaker());

    protected override void OnDisabled()
    {
        // Stopped first, or a search still running could subscribe after the handler was taken
        // off.
        StopRoutine(search);
        if (hitMaker != null)
        {
            hitMaker.OnMakeShoot -= OnShoot;
        }

        hitMaker = null;
    }

    private IEnumerator<Wait> FindHitMaker()
    {
        HitMaker? found;
        do
        {
            found = Entity.GetInParents<HitMaker>();
            // Waits even after a find, so shots of that frame are not passed on; a maker gone by
            // then is searched for anew.
            yield return Wait.NextFrame;
        }
        while (found == null);

        hitMaker = found;
        hitMaker.OnMakeShoot += OnShoot;
    }
}
