using System.Collections.Generic;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>One way to go for somebody.</summary>
public interface IAttack : IAnimalBehaviour
{
    /// <summary>Chooses one of them. False if this isn't the moment for such an attack.</summary>
    bool TryInitialize(List<Target> targets);

    bool IsTargeted(Target target);
}
