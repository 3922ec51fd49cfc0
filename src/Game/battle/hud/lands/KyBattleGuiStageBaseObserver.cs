/*
 * Keeps a record for each land and compares it with the land every frame. In WaitSetup, FindLands
 * tries until the stage is ready, makes the records and sends ToRunning; in Running, Watch notes
 * each new owner with the clock's value and plays the voice and the sound for it.
 * GetStageLandListResultSorted reads the same records. Rematch leads back to WaitSetup, which
 * clears them, so the result has to be fetched before that.
 */
namespace Vandrix;

/// <summary>Watches the lands change hands: announces each capture, and remembers their order for the result.</summary>
public sealed class KyBattleGuiStageBaseObserver : Singleton<KyBattleGuiStageBaseObserver>
{
    /// <summary>How the announcer's voices end, for the lands from index 1 on.</summary>
    private static readonly string[] s_voiceEndings = ["A00", "B00", "C00", "D00", "E00", "B2_00", "D2_00"];

    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);
    private readonly List<KyBattleGuiStageLandInfo> m_baseInfoList = [];

    public enum EState { WaitSetup, Running, Ignore, Exception }

    public enum EEvent { ToRunning, Rematch }

    /// <summary>Blue's lands, then red's and the free ones; in each part the one that has changed hands last comes first.</summary>
    public static List<KyStageLand>? GetStageLandListResultSorted()
    {
        if (!IsValid) return null;
        // False sorts before true, which puts blue first. The clock runs down, so ascending times
        // mean latest first: a land taken with 30 seconds left comes before one taken with 90, and
        // one that has not changed hands, at float.MaxValue, comes last in its part.
        return
        [
            .. Instance.m_baseInfoList
                .Where(static info => (EGroupId)info.LastGroupId is EGroupId.Blue or EGroupId.Red or EGroupId.Free)
                .OrderBy(static info => info.LastGroupId != (int)EGroupId.Blue)
                .ThenBy(static info => info.LastGroupIdUpdateTime)
                .Select(static info => info.StageLandLink),
        ];
    }

    public static bool Rematch()
    {
        if (IsValid) Instance.m_stateTableTask.TransitionState(EEvent.Rematch);
        return IsValid;
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_stateTableTask.RegistStateTransition(EState.WaitSetup, EEvent.ToRunning, EState.Running, EEvent.Rematch, EState.WaitSetup);
        m_stateTableTask.RegistStateTransition(EState.Running, EEvent.ToRunning, EState.Ignore, EEvent.Rematch, EState.WaitSetup);
        m_stateTableTask.RegistStateTask(EState.WaitSetup, m_baseInfoList.Clear, null, _ => FindLands(), null);
        m_stateTableTask.RegistStateTask(EState.Running, null, null, _ => Watch(), null);
        m_stateTableTask.SetInitialState(EState.WaitSetup);
    }

    protected override void FrameStep() => m_stateTableTask.Update(KyGameTimer.Game.deltaTime);

    protected override void DestructionStep()
    {
        m_baseInfoList.Clear();
        m_stateTableTask.Dispose();
        base.DestructionStep();
    }

    private static string? VoiceOf(KyStageLand land)
    {
        var owner = (EGroupId)land.GroupId;
        if (owner == EGroupId.Free || KyBattlePlayerManager.GetBattlePlayerOwner() is not { } player) return null;
        // Watchers have no side of their own, so they are told which colour took a land, and not
        // which land it was.
        if (KyBattleController.IsReplayOrSpectate())
            return owner switch { EGroupId.Red => "vo_sys_replay_red_base00", EGroupId.Blue => "vo_sys_replay_blue_base00", _ => null };
        int index = KyBattleUtility.GetLandIndexId(land);
        if (index < 1 || index > s_voiceEndings.Length) return null;
        // Index 6 taken by the player's own team gives vo_sys_battle_base_f_B2_00. The endings
        // start at index 1, hence the - 1; an index outside 1 to 7 has been turned away above.
        return (land.GroupId == player.m_groupId ? "vo_sys_battle_base_f_" : "vo_sys_battle_base_e_") + s_voiceEndings[index - 1];
    }

    private void FindLands()
    {
        // Until the stage is ready this is tried again on each update. After that, a null list
        // counts as no lands and the table moves on all the same.
        if (!KyBattleController.IsReadyStage()) return;
        foreach (KyStageLand land in KyBattleController.GetAllLandPoint() ?? []) m_baseInfoList.Add(new KyBattleGuiStageLandInfo(land));
        m_stateTableTask.TransitionState(EEvent.ToRunning);
    }

    private void Watch()
    {
        foreach (KyBattleGuiStageLandInfo info in m_baseInfoList)
        {
            if (info.StageLandLink.GroupId == info.LastGroupId) continue;
            // Storing the owner at once makes a change count in one frame only. The time is
            // renewed for a land that falls free as well, which moves it forward in the result's
            // order.
            info.LastGroupId = info.StageLandLink.GroupId;
            info.LastGroupIdUpdateTime = KyBattleController.GameTimer;
            if (VoiceOf(info.StageLandLink) is { } voice) KyAudioManager.PlaySystemVoice(voice, 0, 0);
            if (info.LastGroupId is (int)EGroupId.Blue or (int)EGroupId.Red)
                KyAudioManager.PlaySe(info.LastGroupId == (int)EGroupId.Blue ? "se_game_land_blue00" : "se_game_land_red00");
        }
    }

    /// <summary>A land and its owner as last seen.</summary>
    public sealed class KyBattleGuiStageLandInfo(KyStageLand land)
    {
        public KyStageLand StageLandLink { get; } = land;
        /// <summary>
        /// Starting from the present owner keeps Watch from announcing lands that are held from the
        /// outset.
        /// </summary>
        public int LastGroupId { get; set; } = land.GroupId;

        /// <summary>The seconds that were left on the clock at the last change.</summary>
        public float LastGroupIdUpdateTime { get; set; } = float.MaxValue;
    }
}
