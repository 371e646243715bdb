using System;

namespace Emberwold.Engine;

/// <summary>
/// Parameters, by name or by its hash. One that the controller doesn't have is read as 0 and written to nowhere. What is set
/// while the entity is switched off holds when it is switched on.
/// </summary>
public sealed partial class Animator
{
    public bool HasParameter(int hash) => FindParameter(hash) >= 0;

    public bool HasParameter(string name) => HasParameter(AnimatorController.Hash(name));

    public float GetFloat(int hash)
    {
        int place = FindParameter(hash);
        return place < 0 ? 0f : _parameters[place];
    }

    public float GetFloat(string name) => GetFloat(AnimatorController.Hash(name));

    public void SetFloat(int hash, float value)
    {
        int place = FindParameter(hash);
        if (place >= 0)
        {
            _parameters[place] = value;
        }
    }

    public void SetFloat(string name, float value) => SetFloat(AnimatorController.Hash(name), value);

    /// <summary>Goes towards the value, most of the way within the damping time.</summary>
    public void SetFloat(int hash, float value, float damping, float seconds)
    {
        float share = damping <= 0f ? 1f : 1f - MathF.Exp(-3f * seconds / damping);
        float present = GetFloat(hash);
        SetFloat(hash, present + ((value - present) * share));
    }

    public void SetFloat(string name, float value, float damping, float seconds)
    {
        SetFloat(AnimatorController.Hash(name), value, damping, seconds);
    }

    public int GetInt(string name) => (int)GetFloat(name);

    public void SetInt(string name, int value) => SetFloat(name, value);

    public void SetInt(int hash, int value) => SetFloat(hash, value);

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public bool GetBool(int hash) => GetFloat(hash) != 0f;

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);

    public void SetBool(int hash, bool value) => SetFloat(hash, value ? 1f : 0f);

    public void SetTrigger(string name) => SetFloat(name, 1f);

    public void SetTrigger(int hash) => SetFloat(hash, 1f);

    public void ResetTrigger(int hash) => SetFloat(hash, 0f);

    /// <summary>Finds a parameter, and prepares the animator if somebody asks before it has begun.</summary>
    private int FindParameter(int hash)
    {
        PrepareParameters();
        return _controller is null ? -1 : _controller.FindParameter(hash);
    }

    private void PrepareParameters()
    {
        if (_parameters.Length == 0 && _controller is not null)
        {
            _controller.Prepare();
            _parameters = _controller.MakeParameters();
        }
    }
}
