using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>A save remembers what was put over his slots, and whether he runs to alarms.</content>
public sealed partial class BaseScript
{
    /// <summary>Goes where an alarm comes from; otherwise he only looks there.</summary>
    public bool runOnAlert = true;

    /// <summary>Seconds that he looks round after an alarm.</summary>
    public float alertTime = 15f;

    /// <summary>A save has set his behaviour, which holds until his first thought.</summary>
    private bool isRestored;

    public string Tag => "BaseScriptState";

    public object SaveInfo => new BaseScriptState
    {
        currentOverrideBehaviour = usingOverrideBehaviour && currentBehaviour != null ? GetName(currentBehaviour) : "",
        canOverrideBehaviour = canOverrideBehaviour,
        hasPost = true,
        post = Post,
        postDirection = PostDirection,
        runOnAlertState = runOnAlert
            ? BaseScriptState.RunOnAlertSaveState.RunOnAlert
            : BaseScriptState.RunOnAlertSaveState.DoNothing,
    };

    /// <summary>Only what he has is looked through: the name comes from a file.</summary>
    public void Restore(object obj)
    {
        if (obj is not BaseScriptState state)
        {
            return;
        }

        Post = state.hasPost ? state.post : Post;
        PostDirection = state.postDirection == default ? PostDirection : state.postDirection;
        if (state.runOnAlertState != BaseScriptState.RunOnAlertSaveState.None)
        {
            runOnAlert = state.runOnAlertState == BaseScriptState.RunOnAlertSaveState.RunOnAlert;
        }

        // Nobody has an enemy yet, so the way in which he fought would only keep him from what he does in peace. Whoever has been
        // switched off since then begins anew if he comes back.
        CustomAIBehaviour? behaviour = Entity.GetAll<CustomAIBehaviour>().Find(
            one => GetName(one) == state.currentOverrideBehaviour);
        if (behaviour != null && behaviour is not FightingBehaviour && Entity.IsActive)
        {
            isRestored = true;
            behaviour.FindReferences();
            behaviour.Initiate();
            SetOverrideBehaviour(behaviour, !state.canOverrideBehaviour);
        }
    }

    public object GetState() => SaveInfo;

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<BaseScriptState>() is { } saved)
        {
            Restore(saved);
        }

        yield break;
    }

    private static string GetName(CustomAIBehaviour behaviour) => behaviour.GetType().FullName!;

    [SavedAs("BaseScriptState")]
    public sealed class BaseScriptState
    {
        /// <summary>The full name of its class, or nothing.</summary>
        public string currentOverrideBehaviour = "";
        public bool canOverrideBehaviour;
        public RunOnAlertSaveState runOnAlertState;

        /// <summary>Older saves have none.</summary>
        public bool hasPost;
        public Vector3 post;

        /// <summary>Zero in older saves.</summary>
        public Vector3 postDirection;

        public enum RunOnAlertSaveState
        {
            /// <summary>He answers an alarm as his level has set him.</summary>
            None = 0,
            RunOnAlert = 1,
            DoNothing = 2,
        }
    }
}
