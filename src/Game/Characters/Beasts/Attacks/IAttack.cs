using System.Collections.Generic;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>A way in which a creature attacks.</summary>
public interface IAttack : IAnimalBehaviour
{
    /// <summary>Chooses one of them. False if this isn't the moment for such an attack.</summary>
    bool TryInitialize(List<Target> targets);

    bool IsTargeted(Target target);
}
