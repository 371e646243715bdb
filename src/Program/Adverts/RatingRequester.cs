using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where a version for a store would ask the player what he thinks of the game. This one asks nothing.</summary>
public sealed class RatingRequester : Component
{
    [StartHook(StartMoment.AfterFirstScene)]
    public static void RequestReview() => new Entity("Rating requester").Add<RatingRequester>();
}
