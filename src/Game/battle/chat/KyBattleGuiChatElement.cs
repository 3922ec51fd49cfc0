/*
 * Shows the text and icon of one stamp and sends it when pressed. SetupMessage fills the slot at
 * once, except for the icon, which comes through a callback. A press goes to
 * KyBattleGuiChatManager, which passes the remark on and keeps the timer of the cool-down.
 * SetCooldown only makes this slot's look and its readiness follow that timer.
 */
namespace Vandrix;

/// <summary>One stamp in the chat's window.</summary>
public sealed class KyBattleGuiChatElement : YbComponent
{
    private const int NoStamp = -1;
    private const float CoolingAlpha = 0.5f;

    public Image m_imgIcon = null!;
    public TextLabel m_txtComment = null!;

    private KyMasterDataExItemMessageRecord? m_recordLink;
    private bool m_isCooldown;
    private int m_chatId = NoStamp;

    public int ChatId => m_chatId;
    public bool IsCooldown => m_isCooldown;

    private float Alpha => m_isCooldown ? CoolingAlpha : 1;

    public void SetupMessage(int aChatId, Color aOperationColor) =>
        SetupMessage(KyMasterDataExItemMessage.GetRecordById(aChatId), aOperationColor);

    /// <param name="aChatRecord">none for an empty slot</param>
    public void SetupMessage(KyMasterDataExItemMessageRecord? aChatRecord, Color aOperationColor)
    {
        // Set before the icon is asked for, because the callback compares it with the record of
        // its own request.
        m_recordLink = aChatRecord;
        m_chatId = aChatRecord?.id ?? NoStamp;
        m_txtComment.Text = aChatRecord?.message() ?? "";
        m_imgIcon.SceneObject.SetActive(false);
        string? icon = (MASTER_EXITEM_ID?)aChatRecord?.type switch
        {
            MASTER_EXITEM_ID.TO_ALL => "ui_icon_Greeting",
            MASTER_EXITEM_ID.TO_FRIEND => "ui_icon_Strategy",
            _ => null,
        };
        if (icon is null) return;
        KyBattleGuiResourceHolder.GetChatIcon(icon, sprite =>
        {
            if (m_recordLink != aChatRecord) return;            // another tab has come meanwhile
            m_imgIcon.SceneObject.SetActive(sprite != null);
            m_imgIcon.Sprite = sprite;
            // Alpha is read on arrival, so a cool-down that began meanwhile still dims the icon.
            m_imgIcon.Color = aOperationColor with { A = Alpha };
        });
    }

    public void SetCooldown(bool aIsCooldown)
    {
        m_isCooldown = aIsCooldown;
        m_imgIcon.SetAlpha(Alpha);
        m_txtComment.SetAlpha(Alpha);
    }

    public void OnButtonRemark()
    {
        if (m_recordLink is null || m_isCooldown) return;
        if (KyBattleGuiChatManager.Remark(m_chatId, true, KyBattlePlayerManager.GetBattlePlayerOwnerUserId(), true))
            KyBattleGuiChatManager.StartElementCooldown(m_chatId);
    }

    /// <summary>
    /// An icon that comes late then no longer matches, and the callback leaves the image alone.
    /// </summary>
    protected override void _onDestroy() => m_recordLink = null;
}
