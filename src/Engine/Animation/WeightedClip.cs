/*
 * Pairs an animation clip with its weight, compared by value.
 */
namespace Emberwold.Engine;

internal readonly record struct WeightedClip(AnimationClip Clip, float Weight);
