/*
 * Holds authored pairs of places, each place being a scene name with a position and a rotation. It
 * is plain data without checks: a new place has an empty scene name until one is filled in.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Notes which places of two levels belong together, for those who author ways between them.</summary>
public sealed class SpawnPointData : DataAsset
{
    public List<SpawnPointBranch> spawnPointList = new();

    public sealed class SpawnPointBranch
    {
        public SpawnPoint from = new();
        public SpawnPoint to = new();

        public override string ToString() => $"{from.sceneName} <--> {to.sceneName}";
    }

    public sealed class SpawnPoint
    {
        public string sceneName = "";
        public Vector3 playerPosition;
        /// <summary>
        /// Set explicitly, since a default Quaternion is all zeros and no valid rotation.
        /// </summary>
        public Quaternion playerRotation = Quaternion.Identity;

        public override string ToString() => $"Scene: {sceneName} Position: {playerPosition}, Rotation {playerRotation}";
    }
}
