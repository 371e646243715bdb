/*
 * Keeps the sum in ten numbers, however many planes are added. Each plane is a normal n and an
 * offset d, and its squared distance (n·p + d)² is multiplied out, so that sums simply add up and
 * At can evaluate them for any point. A default value is the empty sum and gives 0.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The sum of squared distances from a set of planes, for any point.</summary>
internal struct Quadric
{
    private double _xx, _xy, _xz, _yy, _yz, _zz, _x, _y, _z, _rest;

    /// <summary>
    /// The normal must have length 1, or distances come out scaled.
    /// </summary>
    public void Add(Vector3 normal, Vector3 on, double weight)
    {
        double away = -Vector3.Dot(normal, on);
        _xx += weight * normal.X * normal.X;
        _xy += weight * normal.X * normal.Y;
        _xz += weight * normal.X * normal.Z;
        _yy += weight * normal.Y * normal.Y;
        _yz += weight * normal.Y * normal.Z;
        _zz += weight * normal.Z * normal.Z;
        _x += weight * normal.X * away;
        _y += weight * normal.Y * away;
        _z += weight * normal.Z * away;
        _rest += weight * away * away;
    }

    public void Add(in Quadric other)
    {
        _xx += other._xx;
        _xy += other._xy;
        _xz += other._xz;
        _yy += other._yy;
        _yz += other._yz;
        _zz += other._zz;
        _x += other._x;
        _y += other._y;
        _z += other._z;
        _rest += other._rest;
    }

    public readonly double At(Vector3 p)
    {
        double squares = (_xx * p.X * p.X) + (_yy * p.Y * p.Y) + (_zz * p.Z * p.Z);
        double products = (_xy * p.X * p.Y) + (_xz * p.X * p.Z) + (_yz * p.Y * p.Z);
        double singles = (_x * p.X) + (_y * p.Y) + (_z * p.Z);
        // Mixed terms occur twice in the square, hence the 2. For the plane y = 2 and a point at y
        // = 5 this is 25 + 2 * -10 + 4 = 9. Rounding could fall just below 0, so that is cut off.
        return Math.Max(0.0, squares + (2.0 * (products + singles)) + _rest);
    }
}
