using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Calls registered methods every frame, late in every frame or at every physics step, each kind after the hooks of all
/// components, in the order of registration. A method is registered when its component is enabled and taken back when it is
/// disabled. One that fails is logged and doesn't stop the others; what a call registers or takes back counts from the next
/// round. Where one must always follow another, the first calls the second itself.
/// </summary>
[RunOrder(int.MaxValue)]
public sealed class UpdateManager : Component
{
    private static readonly List<Action> updateHandlers = new();
    private static readonly List<Action> lateUpdateHandlers = new();
    private static readonly List<Action> fixedUpdateHandlers = new();
    private static Action[] temporaryUpdateHandlers = new Action[128];

    [StartHook(StartMoment.AfterFirstScene)]
    public static void Init()
    {
        var host = new Entity("UpdateHandler");
        host.KeepAcrossScenes();
        host.Add<UpdateManager>();
    }

    public static void RegisterUpdateHandler(Action handler) => Register(updateHandlers, handler);

    public static void UnregisterUpdateHandler(Action handler) => updateHandlers.Remove(handler);

    public static void RegisterLateUpdateHandler(Action handler) => Register(lateUpdateHandlers, handler);

    public static void UnregisterLateUpdateHandler(Action handler) => lateUpdateHandlers.Remove(handler);

    public static void RegisterFixedUpdateHandler(Action handler) => Register(fixedUpdateHandlers, handler);

    public static void UnregisterFixedUpdateHandler(Action handler) => fixedUpdateHandlers.Remove(handler);

    protected override void OnStep() => UpdateHandlers(fixedUpdateHandlers);

    protected override void OnFrame() => UpdateHandlers(updateHandlers);

    protected override void OnLate() => UpdateHandlers(lateUpdateHandlers);

    private static void Register(List<Action> handlers, Action handler)
    {
        if (!handlers.Contains(handler))
        {
            handlers.Add(handler);
        }
    }

    private static void UpdateHandlers(List<Action> handlers)
    {
        int count = handlers.Count;
        if (temporaryUpdateHandlers.Length < count)
        {
            temporaryUpdateHandlers = new Action[count * 2];
        }

        handlers.CopyTo(temporaryUpdateHandlers);
        for (int i = 0; i < count; i++)
        {
            try
            {
                temporaryUpdateHandlers[i]();
            }
            catch (Exception error)
            {
                Log.Exception(error, temporaryUpdateHandlers[i].Target);
            }
        }

        Array.Clear(temporaryUpdateHandlers, 0, count);
    }
}
