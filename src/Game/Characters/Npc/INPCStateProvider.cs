using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A component of a named character whose state is saved with him; see <see cref="NPCStateSaver"/>.</summary>
public interface INPCStateProvider
{
    /// <summary>A plain record.</summary>
    object GetState();

    /// <summary>May wait for other frames.</summary>
    IEnumerator<Wait> RestoreState(NPCStateSaver.State state);
}
