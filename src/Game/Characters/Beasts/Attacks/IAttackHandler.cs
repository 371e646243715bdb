using System.Collections.Generic;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Decides how a creature goes for those whom it knows.</summary>
public interface IAttackHandler : IAnimalBehaviour
{
    /// <summary>The list stays the caller's, and may change.</summary>
    void Initialize(List<Target> targets);
}
