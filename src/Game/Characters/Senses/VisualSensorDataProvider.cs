using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>Beside a <see cref="Vantrel.TargetScript"/>: where he has to be seen to be noticed.</summary>
public sealed class VisualSensorDataProvider : SensorDataProvider
{
    /// <summary>In his own space. Any of them is enough.</summary>
    [Authored] private List<Vector3> visibilityPoints = new();

    public int VisiblityPointsCount => visibilityPoints.Count;

    public Vector3 GetVisibilityPoint(int index) => visibilityPoints[index];
}
