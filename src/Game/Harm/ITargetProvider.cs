using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Something that can be hit, and knows whom that hits.</summary>
public interface ITargetProvider
{
    TargetScript? Target { get; }
}
