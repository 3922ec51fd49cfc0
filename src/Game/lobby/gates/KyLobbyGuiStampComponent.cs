/*
 * Ties one stamp to its button: SetData shows the picture and locks the button during a pause, and
 * a tap sends the record's id as a chat message without text.
 */
using common;
using Main.Common;

namespace Vandrix;

/// <summary>A stamp's button.</summary>
public sealed class KyLobbyGuiStampComponent : CustomListViewItem<KyLobbyGuiStampItem>
{
    public Button m_btnRoot = null!;
    public Image m_imgStamp = null!;

    public override void SetData(KyLobbyGuiStampItem aItem)
    {
        Item = aItem;
        m_btnRoot.Interactable = !aItem.IsRestrict;
        disposables.Add(m_imgStamp.ShowLoaded(aItem.Record.Path()));
    }

    protected override void StartStep() => m_btnRoot.OnClickUnique(_ => Send()).BindTo(this);

    /// <summary>
    /// Item is read at the tap, so the latest SetData decides.
    /// </summary>
    private void Send() => KyLobbyNetworkUtility
        .SendChat(MessageType.MESTYPE_STAMP, "", Item.Record.id)
        .Subscribe(static _ => { }, static _ => { });
}
