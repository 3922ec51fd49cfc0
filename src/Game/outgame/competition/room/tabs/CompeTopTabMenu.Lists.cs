using common;
using Main.CacheData;
using Main.Util;
using message;
using static common.CompetitionState;
using static message.PshMemberListUpdate.EventType;

namespace Main.Competition;

// The four lists. News come in bursts and are shown one at a time, as if the room saw the battles end.
public sealed partial class CompeTopTabMenu
{
    private const int SparkLevels = 4;

    private readonly Queue<ChatMessage> m_chatMsgQueue = new();
    private readonly Queue<CompeBattleLog> m_battleLogQueue = new();
    private IDisposable? m_disposeChatProc, m_disposeBattleLogProc;

    /// <summary>Fills all lists anew. What waits to be shown is among the room's data by now.</summary>
    public void UpdateTabContents(CompeTopState aState)
    {
        m_state = aState;
        m_battleLogQueue.Clear();
        m_battleLogList.SetData([.. (aState.BattleLog ?? []).Select(log => new CompeBattleLogItem(log, aState.Member))]);
        m_chatMsgQueue.Clear();
        m_chatList.SetData(ChatLines());
        ClearInput();
        m_memberList.SetData([.. (aState.Member ?? []).Where(IsListed).Select(ItemOf)]);
        m_missionList.SetData([.. (aState.Mission ?? []).Select(static mission => new CompeMissionItem(mission))]);
    }

    public void UpdateChat(List<ChatMessage> aMessages)
    {
        foreach (ChatMessage message in aMessages)
            if (!IsForOthers(message) && !IsMuted(message.userId)) m_chatMsgQueue.Enqueue(message);
        // Older lines would only pass through a full list.
        while (m_chatMsgQueue.Count > RoomTabs.LengthLimit) m_chatMsgQueue.Dequeue();
    }

    public void UpdateBattleLog(List<CompeBattleLog> aLogs)
    {
        foreach (CompeBattleLog log in aLogs) m_battleLogQueue.Enqueue(log);
    }

    public void UpdateMember(PshMemberListUpdate aMessage)
    {
        if (aMessage.memberInfo is not { } member) return;
        if (aMessage.eventType == EVENT_TYPE_MEMBEROUT) m_memberList.RemoveData(member.userId);
        else if (aMessage.eventType == EVENT_TYPE_MEMBERIN
            && !m_memberList.DataSource.Exists(item => item.Profile.userId == member.userId))
            m_memberList.AddData(ItemOf(member));
    }

    protected override void DestructionStep() => StopQueues();

    private static CompeMemberItem ItemOf(CompeMemberProfile member)
    {
        CompeTopView room = CompeMenuManager.Instance.TopView;
        return new CompeMemberItem(member, room.OnMoveToOtherView, room.OnReturnFromOtherView);
    }

    /// <summary>An organiser who does not play is no member of a team.</summary>
    private bool IsListed(CompeMemberProfile member) =>
        m_state.RoomInfo is not { isJoinHost: false } room || member.userId != room.createUserId;

    private bool IsMuted(int userId) =>
        m_state.RoomInfo is { } room
        && ObservableUserData.CompeMuteChat.TryGetValue(room.roomId, out ListIntWrapper? muted)
        && muted.Data.Contains(userId);

    /// <summary>While the battles are on each team talks among itself; an organiser who does not play reads both.</summary>
    private bool IsForOthers(ChatMessage message) =>
        Phase == STATE_BATTLE
        && message.team is CompetitionTeam.TEAM_BLUE or CompetitionTeam.TEAM_RED
        && message.team != m_state.MyTeam
        && !m_state.RoomInfo.IsOwnerAndDontBattle();

    private List<CompeChatItem> ChatLines()
    {
        List<ChatMessage> messages = m_state.Chat ?? [];
        int roomId = m_state.RoomInfo?.roomId ?? 0;
        // What is older than the first message of a full list has fallen out of it.
        int from = messages.Count > 0 && messages.Count >= RoomTabs.LengthLimit ? messages[0].date : int.MinValue;
        return
        [
            .. messages.Where(message => !IsMuted(message.userId)).Select(message => new CompeChatItem(message, roomId)),
            .. m_displayedSystemMsg.Where(shown => shown.UnixTime > from)
                .Select(static shown => new CompeChatItem(shown.Text, shown.UnixTime)),
        ];
    }

    private void StartQueues()
    {
        StopQueues();
        KyMasterDataAllRecord pace = KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_UI_WAIT_TIME);
        m_disposeChatProc = Streams.Every(pace.param3).Subscribe(_ => ShowNextMessage());
        m_disposeBattleLogProc = Streams.Every(pace.param4).Subscribe(_ => ShowNextBattle());
    }

    private void StopQueues()
    {
        m_disposeChatProc?.Dispose();
        m_disposeBattleLogProc?.Dispose();
    }

    /// <summary>Whoever speaks may have been muted since the line came.</summary>
    private void ShowNextMessage()
    {
        while (m_chatMsgQueue.TryDequeue(out ChatMessage? message))
        {
            if (IsMuted(message.userId)) continue;
            m_chatList.AddData(new CompeChatItem(message, m_state.RoomInfo?.roomId ?? 0));
            return;
        }
    }

    private void ShowNextBattle()
    {
        if (!m_battleLogQueue.TryDequeue(out CompeBattleLog? log)) return;
        m_battleLogList.AddData(new CompeBattleLogItem(log, m_state.Member));
        _changeSparkEffect();
        if (log.blueTeamLandCount > 0) CompeEffectManager.Instance.PlayEffectGetPointBlue(log.blueTeamLandCount);
        if (log.redTeamLandCount > 0) CompeEffectManager.Instance.PlayEffectGetPointRed(log.redTeamLandCount);
    }

    /// <summary>The keys of the teams spark by the lands that they have won of late.</summary>
    private void _changeSparkEffect()
    {
        StopSparkSounds();
        CompeEffectManager effects = CompeEffectManager.Instance;
        if (Phase != STATE_BATTLE)
        {
            effects.StopEffectKeySpark();
            return;
        }
        KyMasterDataAllRecord levels = KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_EFFECT_SPARK_PARAM);
        int blue = 0, red = 0;
        foreach (CompeBattleLogItem battle in m_battleLogList.DataSource.Take((int)levels.param1))
        {
            blue += battle.ScoreBlue;
            red += battle.ScoreRed;
        }
        int blueLevel = LevelOf(blue, levels), redLevel = LevelOf(red, levels);
        effects.PlayEffectKeySparkBlueLoop(blueLevel);
        effects.PlayEffectKeySparkRedLoop(redLevel);
        HomeUtilBase.PlaySeLoop3DStatic(SparkSound(Math.Max(blueLevel, redLevel) - 1), effects.CenterTransform.Position);
    }

    internal static void StopSparkSounds()
    {
        for (int level = 0; level < SparkLevels; level++) HomeUtilBase.StopSeStatic(SparkSound(level));
    }

    private static string SparkSound(int level) => $"se_ui_comp_vigor{level:00}";

    private static int LevelOf(int lands, KyMasterDataAllRecord levels) =>
        lands >= levels.param2 ? 4 : lands >= levels.param3 ? 3 : lands >= levels.param4 ? 2 : 1;

    /// <summary>While the tabs fold open or shut the rows stay as they are.</summary>
    private void HoldLists(bool isHeld)
    {
        UpdateMyScore();
        m_battleLogList.IsHeld = m_chatList.IsHeld = m_memberList.IsHeld = m_missionList.IsHeld = isHeld;
    }
}
