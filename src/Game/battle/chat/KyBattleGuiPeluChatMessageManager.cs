/*
 * Shows remarks in a fixed set of slots that are used in turn. Stamps come in through Remark from
 * this client or through OnMltChat from the network; _remark works out name and group, refuses
 * what this player may not see, and gives the rest to the slot from TakeSlot. RemarkLocal goes
 * straight to a slot with its own colours. The colour and icon rate set beforehand are shared by
 * all stamps. The states only time the wait for the owner, and showing a remark does not ask for
 * them.
 */
using System.Globalization;
using battle;

namespace Vandrix;

/// <summary>The remarks that flow across a battle: who may see them, in which colour, and at which height.</summary>
public sealed class KyBattleGuiPeluChatMessageManager : Singleton<KyBattleGuiPeluChatMessageManager>
{
    public const int MAX_MESSAGE_COUNT = 5;
    private const string SystemName = "[SYSTEM]";

    /// <summary>Of its own: some cards tell other lines in every battle, which must not change the course of a seeded one.</summary>
    private readonly Random m_scatter = new(1);

    public SceneObject m_pfbChatMessage = null!;

    /// <summary>The heights, used in turn, and by how much a remark may miss them.</summary>
    public float[] m_posOffsetYCenterList = [0];
    public float m_posOffsetYRandom = 50;

    private readonly YbStateTableTask<EState, EEvent> m_stateTableTask = new(EState.Exception, EState.Ignore);
    private readonly List<KyBattleGuiPeluChatMessage> m_msgList = [];
    /// <summary>
    /// Both move on before they are used, so the first remark takes slot 1 rather than slot 0.
    /// </summary>
    private int m_msgIndex, m_offsetPosIndex;
    private Vector3 m_randomPos;
    /// <summary>
    /// Applies to each stamp shown from now on, whoever sent it. A remark that already flows keeps
    /// its colour.
    /// </summary>
    private EChatColor m_chatColor;
    private float m_randomIconRate;

    private enum EState { Exception, Setup, Running, Ignore }

    private enum EEvent { EndSetup, Rematch, EndBattle }

    /// <summary>Shows a stamp; the player's own also goes to the others.</summary>
    /// <param name="aExMsg">of a system line: the id of the user whom it is about</param>
    /// <returns>whether it was shown</returns>
    public static bool Remark(int aTextId, bool aIsOwner, int aUserId, string? aExMsg)
    {
        if (!IsValid || KyMasterDataExItemMessage.GetRecordById(aTextId) is not { } stamp) return false;
        if (!Instance._remark(stamp.message(), stamp.type, aUserId, aExMsg)) return false;
        // Sent only after it was shown, so a refused stamp does not go out. The id is written in
        // the invariant culture, in which OnMltChat reads it.
        if (aIsOwner) KyNetworkController.SendChat(aTextId.ToString(CultureInfo.InvariantCulture), 0, aExMsg);
        return true;
    }

    /// <summary>A remark without a name, on this client alone.</summary>
    public static bool RemarkLocal(string aText, Color aTextColor, Color aOutlineColor, bool isLongSentence)
    {
        if (IsValid) Instance.TakeSlot().RemarkLocal(aText, aTextColor, aOutlineColor, isLongSentence);
        return IsValid;
    }

    public static void SetChatColorNormal()
    {
        if (IsValid) Instance.m_chatColor = EChatColor.Normal;
    }

    public static void SetChatColorPink()
    {
        if (IsValid) Instance.m_chatColor = MixColor(EChatColor.Pink);
    }

    public static void SetChatColorOrange()
    {
        if (IsValid) Instance.m_chatColor = MixColor(EChatColor.Orange);
    }

    /// <summary>
    /// Pink followed by Orange, or the reverse, gives the mixed colour, and either one added to the
    /// mixed colour leaves it mixed. Normal followed by Pink is plain Pink. Once mixed, the colour
    /// stays so until SetChatColorNormal. It reads Instance without a check, so callers must test
    /// IsValid first, as both setters do.
    /// </summary>
    public static EChatColor MixColor(EChatColor mixColor) => (Instance.m_chatColor, mixColor) switch
    {
        (EChatColor.Pink or EChatColor.Mix_Pink_Orange, EChatColor.Orange) => EChatColor.Mix_Pink_Orange,
        (EChatColor.Orange or EChatColor.Mix_Pink_Orange, EChatColor.Pink) => EChatColor.Mix_Pink_Orange,
        _ => mixColor,
    };

    /// <param name="randomIconRate">the chance that a remark of mixed colour has the special signs</param>
    public static void SetRandomIconRate(float randomIconRate)
    {
        if (IsValid) Instance.m_randomIconRate = randomIconRate;
    }

    /// <returns>-1 without a manager</returns>
    public static int GetRemarkingCount() => IsValid ? Instance.m_msgList.Count(static slot => slot.IsRemarking()) : -1;

    public static bool Rematch() => Raise(EEvent.Rematch);
    public static bool EndBattle() => Raise(EEvent.EndBattle);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        for (int i = 0; i < MAX_MESSAGE_COUNT; i++)
        {
            SceneObject slot = Copy(m_pfbChatMessage, Transform);
            slot.Name = $"Tweet_{i}";
            // The prefab must carry this component, because TakeSlot and WaitForOwner use each
            // entry without a null check.
            m_msgList.Add(slot.GetComponent<KyBattleGuiPeluChatMessage>()!);
        }
        m_stateTableTask.RegistStateTransition(EState.Setup, EEvent.EndSetup, EState.Running);
        m_stateTableTask.RegistStateTransition(EState.Running, EEvent.Rematch, EState.Ignore);
        m_stateTableTask.RegistStateTransition(EState.Running, EEvent.EndBattle, EState.Ignore);
        m_stateTableTask.RegistStateTask(EState.Setup, null, null, WaitForOwner, null);
        KyNetworkController.MltChatCallback += OnMltChat;
    }

    protected override void StartStep() => m_stateTableTask.SetInitialState(EState.Setup);

    protected override void FrameStep() => m_stateTableTask.Update(KyGameTimer.Game.deltaTime);

    protected override void DestructionStep()
    {
        base.DestructionStep();
        // The handler is static, so it would otherwise stay on the event after this object has
        // gone.
        KyNetworkController.MltChatCallback -= OnMltChat;
        foreach (KyBattleGuiPeluChatMessage slot in m_msgList)
            if (slot != null) Destroy(slot.SceneObject);
        m_msgList.Clear();
        m_stateTableTask.Dispose();
    }

    private static bool Raise(EEvent stateEvent)
    {
        if (IsValid) Instance.m_stateTableTask.TransitionState(stateEvent);
        return IsValid;
    }

    /// <summary>
    /// The owner flag is false, so a stamp that was received is not sent out again. A text that is
    /// not a number becomes id 0 and goes through the same look-up.
    /// </summary>
    private static void OnMltChat(int userId, MltChat chat) =>
        Remark(int.TryParse(chat.chat, CultureInfo.InvariantCulture, out int id) ? id : 0, false, userId, chat.ex_msg);

    /// <summary>
    /// Under restricted spectating, only the team of the watched side decides. Otherwise a stamp
    /// passes if its sender has no valid id, if this is a replay or spectating, or if the sender is
    /// on our team; an opponent's team stamp in a normal battle is refused.
    /// </summary>
    private static bool MaySeeTeamStampOf(int userId) => KyGameStatus.IsRestrictionSpetate()
        ? KyGameStatus.IsRestrictionSpetateSameTeam(userId)
        : KyGameDefine.IsInvalidId(userId) || KyBattleController.IsReplayOrSpectate() || KyBattlePlayerManager.IsOurTeamByUserId(userId);

    /// <summary>
    /// Asked again with each Update during Setup, until the owner is known. It then colours the
    /// names and ends Setup, so it does not run again.
    /// </summary>
    private void WaitForOwner(float dt)
    {
        if (!KyBattlePlayerManager.IsBattlePlayerOwnerSetted()) return;
        foreach (KyBattleGuiPeluChatMessage slot in m_msgList) slot.SetTeamColor(KyBattlePlayerManager.GetBattlePlayerOwnerTeamColor());
        m_stateTableTask.TransitionState(EEvent.EndSetup);
    }

    /// <summary>
    /// Refusals come before TakeSlot, so that they neither use up a turn nor cut off a remark that
    /// still flows.
    /// </summary>
    private bool _remark(string aText, int chatType, int aUserId, string? aExMsg)
    {
        string name = KyBattlePlayerManager.GetUserNameByUserId(aUserId);
        EGroupId group = KyBattlePlayerManager.GetGroupIdByUserId(aUserId);
        if (chatType == (int)MASTER_EXITEM_ID.SYS_MSG)
        {
            // The sender does not matter for a system line: the name of the user in aExMsg goes in
            // front of the text. Without a readable id, null included, the line is dropped.
            if (!int.TryParse(aExMsg, CultureInfo.InvariantCulture, out int about)) return false;
            aText = KyBattlePlayerManager.GetUserNameByUserId(about) + aText;
            name = SystemName;
            group = EGroupId.Free;
        }
        if (chatType == (int)MASTER_EXITEM_ID.TO_FRIEND && !MaySeeTeamStampOf(aUserId)) return false;
        TakeSlot().Remark(aText, name, group, m_chatColor, m_randomIconRate);
        return true;
    }

    /// <summary>The next one in turn, at the next height, even while it still shows a remark.</summary>
    private KyBattleGuiPeluChatMessage TakeSlot()
    {
        m_msgIndex = YbUtility.LimitLoopIndex(0, MAX_MESSAGE_COUNT - 1, m_msgIndex + 1);
        // The list needs at least one height, or the remainder would divide by zero.
        m_offsetPosIndex = (m_offsetPosIndex + 1) % m_posOffsetYCenterList.Length;
        // The lot from 0 to below 1 is spread to -1 to below 1. With a range of 50, a lot of 0.75
        // gives 0.5 * 50, which is 25 above the height in turn.
        m_randomPos.Y = m_posOffsetYCenterList[m_offsetPosIndex] + (m_scatter.NextSingle() * 2 - 1) * m_posOffsetYRandom;
        m_msgList[m_msgIndex].SetCommentPos(m_randomPos);
        return m_msgList[m_msgIndex];
    }
}
