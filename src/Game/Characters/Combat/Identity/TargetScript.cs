using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Who somebody is in a fight. Whoever is hurt is told by whom.</summary>
public sealed class TargetScript : Component
{
}
