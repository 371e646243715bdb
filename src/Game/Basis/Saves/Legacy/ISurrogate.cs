using System.Collections.Generic;

namespace Emberwold;

/// <summary>Stands in for values of one type in the binary files of older builds: says which members they have there.</summary>
public interface ISurrogate
{
    void GetObjectData(object value, IDictionary<string, object?> members);

    object SetObjectData(IReadOnlyDictionary<string, object?> members);
}
