namespace Vandrix;

/// <summary>The stamp chat of a battle, on the side that the player has chosen. It keeps the stamps' cool-downs.</summary>
public sealed class KyBattleGuiChatManager : Singleton<KyBattleGuiChatManager>
{
    private const float UsualCooldown = 5;

    public KyBattleGuiChat m_chatLeft = null!, m_chatRight = null!;
    public float m_elementCooldownTime = UsualCooldown;

    /// <summary>By the stamp's id, the seconds for which it still cools down.</summary>
    private readonly Dictionary<int, float> m_dicCooldownTimer = [];
    private readonly List<int> keyBuffer = [];
    private KyBattleGuiChat? m_chat;

    /// <summary>What the triggers were last asked for, which holds on the other side too.</summary>
    private bool m_areTriggersWanted;
    private bool m_isActive = true;

    private static KyBattleGuiChat? Chat => IsValid ? Instance.m_chat : null;

    /// <param name="isChatWindowsInput">such a remark counts only while the window is open</param>
    public static bool Remark(int aTextId, bool aIsOwner, int aUserId, bool isChatWindowsInput) =>
        Tell(chat => chat.Remark(aTextId, aIsOwner, aUserId, isChatWindowsInput));

    public static void StartElementCooldown(int aChatId)
    {
        if (Chat != null && aChatId >= 0) Instance.m_dicCooldownTimer[aChatId] = Instance.m_elementCooldownTime;
    }

    public static bool IsElementCooldown(int aChatId) => Chat != null && Instance.m_dicCooldownTimer.ContainsKey(aChatId);

    public static void SetupElementCooldownTime()
    {
        if (IsValid) Instance.m_elementCooldownTime = KyMasterDataAll.GetById(vdx_Param_All_ID.CHAT_COOLDOWN_TIME)?.param1 ?? UsualCooldown;
    }

    public static KyBattleGuiChatTrigger? GetTrigger(int aIndex) => Chat != null ? Chat.GetTrigger(aIndex) : null;

    public static void SetIsShowTriggerAll(bool aIsShow)
    {
        if (Tell(chat => chat.SetIsShowTriggerAll(aIsShow))) Instance.m_areTriggersWanted = aIsShow;
    }

    public static void SetIsShowTrigger(int aIndex, bool aIsShow) => Tell(chat => chat.SetIsShowTrigger(aIndex, aIsShow));
    public static void SetCooldownTrigger() => Tell(static chat => chat.SetCooldownTrigger());
    public static bool Rematch() => Tell(static chat => chat.Rematch());
    public static bool EndBattle() => Tell(static chat => chat.EndBattle());
    public static bool OnButtonChatTrigger(int aTabId) => Chat != null && Chat.OnButtonChatTrigger(aTabId);
    public static bool OpenStampWindow() => Chat != null && Chat.OpenStampWindow();
    public static bool CloseStampWindow() => Chat != null && Chat.CloseStampWindow();
    public static bool IsOpen() => Chat != null && Chat.IsOpen();

    /// <summary>The keys choose a stamp now, and do not steer the hero.</summary>
    public static bool HasKeys => Chat != null && Chat.HasKeys;

    public static void InitializeChatElement(int aTabId, EGroupId aGroupId) => Tell(chat => chat.InitializeChatElement(aTabId, aGroupId));

    public static void SetIsActive(bool aIsActive)
    {
        if (Tell(chat => chat.SetIsActive(aIsActive))) Instance.m_isActive = aIsActive;
    }

    /// <summary>Uses the chat on the side that the player's settings ask for.</summary>
    public static void UpdateLayout()
    {
        if (IsValid) Instance.ChooseSide();
    }

    protected override void CreationStep()
    {
        if (CheckInstance()) ChooseSide();
    }

    protected override void FrameStep()
    {
        keyBuffer.Clear();
        foreach (int id in m_dicCooldownTimer.Keys) keyBuffer.Add(id);
        foreach (int id in keyBuffer)
        {
            m_dicCooldownTimer[id] -= KyGameTimer.System.deltaTime;
            if (m_dicCooldownTimer[id] <= 0) m_dicCooldownTimer.Remove(id);
        }
        m_chat!.UpdateElementCooldown();
    }

    private static bool Tell(Action<KyBattleGuiChat> command)
    {
        if (Chat != null) command(Chat);
        return Chat != null;
    }

    private void ChooseSide()
    {
        m_chat = KyConfigParam.IsValid && KyConfigParam.IsChatWindowLayoutLeft ? m_chatLeft : m_chatRight;
        m_chatLeft.SetIsActive(m_isActive && m_chat == m_chatLeft);
        m_chatRight.SetIsActive(m_isActive && m_chat == m_chatRight);
        m_chat.SetIsShowTriggerAll(m_areTriggersWanted);
    }
}
