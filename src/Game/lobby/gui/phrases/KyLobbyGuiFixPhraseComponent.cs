using common;
using Main.Common;

namespace Vandrix;

/// <summary>A phrase's button.</summary>
public sealed class KyLobbyGuiFixPhraseComponent : CustomListViewItem<KyLobbyGuiFixPhraseItem>
{
    public Button m_btnRoot = null!;
    public TextLabel m_txtFixPhrase = null!;

    public override void SetData(KyLobbyGuiFixPhraseItem aItem)
    {
        Item = aItem;
        m_txtFixPhrase.Text = aItem.FixPhrase;
        m_btnRoot.Interactable = !aItem.IsRestrict;
    }

    protected override void StartStep() => m_btnRoot.OnClickUnique(_ => Send()).BindTo(this);

    private void Send() => KyLobbyNetworkUtility
        .SendChat(MessageType.MESTYPE_FIXED, Item.FixPhraseId, 0)
        .Subscribe(static _ => { }, static _ => { });
}
