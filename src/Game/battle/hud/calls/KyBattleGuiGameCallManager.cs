/*
 * Loads announcement templates and puts copies of them under its own transform. The calls go
 * through _call or _callSub to Start, which runs Show as a routine for the main or the sub
 * channel; the channel keeps the last copy and the routine that is still loading. True means that
 * a call was started, not that it is already seen. What happens to the previous copy is decided by
 * onReplace.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Shows the large announcements of a battle, each a template of its own, on two channels.</summary>
public sealed class KyBattleGuiGameCallManager : Singleton<KyBattleGuiGameCallManager>
{
    private const string Folder = "ui/battle/calls/";

    private readonly Channel m_main = new(), m_sub = new();

    /// <summary>Shows nothing: it tells whether calls can be made.</summary>
    public static bool CallStart() => IsValid;

    /// <summary>
    /// Uses both channels; the sub call is made only when the main one was started.
    /// </summary>
    public static bool CallFinish() => _call("GameCallFinish", DestroyReplaced) && _callSub("GameCallBattleTransitionL", DestroyReplaced);

    public static bool CallWinLose() => _call("GameCallWinLose", static replaced =>
    {
        // Runs when the new call is ready, so what both channels showed before stays visible while
        // it loads.
        Destroy(replaced);
        ClearSubSceneObject();
    });

    public static bool CallReward() => _call("GameCallBattleReward");
    public static bool CallRewardLose() => _call("GameCallBattleRewardLose");
    public static bool CallRewardNoSlot() => _call("GameCallBattleRewardNoSlot");
    public static bool CallCardEnergyReward() => _callSub("GameCallBattleRewardEnergy");
    public static bool CallGameSetDark() => CallWithSound("GameSetDark");
    public static bool CallGameSetLight() => CallWithSound("GameSetLight");
    public static bool CallGameSetDraw() => CallWithSound("GameSetDraw");
    public static bool CallLast1min() => _call("GameCall1min");
    public static bool CallLast30sec() => _call("GameCall30Sec");
    public static bool CallLast10sec() => _call("GameCallCountDdown");
    public static bool CallChallengeResult() => _call("GameCallChallengeResult");

    public static bool Rematch()
    {
        if (!IsValid) return false;
        // Comes first: a call still loading would otherwise appear after its channel was cleared.
        Instance.StopAllRoutines();
        ClearSceneObject();
        ClearSubSceneObject();
        return true;
    }

    public static void ClearSceneObject()
    {
        if (IsValid) Instance.m_main.Clear();
    }

    public static void ClearSubSceneObject()
    {
        if (IsValid) Instance.m_sub.Clear();
    }

    private static void DestroyReplaced(SceneObject? replaced) => Destroy(replaced);

    private static bool CallWithSound(string name)
    {
        // Sounds at once, before the template is loaded, and not at all without an instance.
        if (IsValid) KyAudioManager.PlaySe("se_common/se_ui_window_open00", 0, 0, false, false);
        return _call(name);
    }

    /// <param name="onReplace">gets the channel's last call; without it that one stays where it is</param>
    private static bool _call(string name, Action<SceneObject?>? onReplace = null) =>
        IsValid && Instance.Start(Instance.m_main, name, onReplace);

    private static bool _callSub(string name, Action<SceneObject?>? onReplace = null) =>
        IsValid && Instance.Start(Instance.m_sub, name, onReplace);

    /// <summary>A call of the same channel that is still on its way is given up.</summary>
    private bool Start(Channel channel, string name, Action<SceneObject?>? onReplace)
    {
        StopRoutine(channel.m_routine);
        channel.m_routine = StartRoutine(Show(channel, name, onReplace));
        return true;
    }

    private IEnumerator Show(Channel channel, string name, Action<SceneObject?>? onReplace)
    {
        // Loading begins a frame later at the earliest, so a call replaced within the same frame
        // is never loaded.
        yield return null;
        AsyncStep<SceneObject?> load = Resources.LoadAsync<SceneObject>(Folder + name);
        while (!load.IsDone) yield return null;
        // No yield that waits follows, so from here on the call cannot be given up halfway.
        channel.m_routine = null;
        // A missing template leaves the channel's last call in place, as onReplace is not run.
        if (load.Result == null) yield break;
        SceneObject call = Copy(load.Result, Transform);
        call.SetActive(true);
        onReplace?.Invoke(channel.m_go);
        channel.m_go = call;
    }

    private sealed class Channel
    {
        public SceneObject? m_go;
        public Routine? m_routine;

        public void Clear()
        {
            Destroy(m_go);
            m_go = null;
        }
    }
}
