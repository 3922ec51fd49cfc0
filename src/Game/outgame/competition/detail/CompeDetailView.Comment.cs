/*
 * Shows the organiser's comment and lets the organiser change it. EditComment hands the shown text
 * to the input window, which gives the new one back to Send. Send touches the room and the label
 * when the server has accepted the text, so a refused edit leaves both as they were.
 */
using Main.Windows;
using message;
using Network.WebSocket;

namespace Main.Competition;

// What the organiser has to say.
public sealed partial class CompeDetailView
{
    public TextLabel m_txtComment = null!;

    /// <summary>Its parent is shown to the organiser only.</summary>
    public Button m_btnComment = null!;

    private void ShowComment()
    {
        m_txtComment.Text = m_targetCompe.Comment();
        m_btnComment.Transform.Parent!.SceneObject.SetActive(m_targetCompe.IsOwner());
        // Players do not see an empty comment's block, but the organiser keeps it.
        m_txtComment.Transform.Parent!.SceneObject.SetActive(m_txtComment.Text.Length > 0 || m_targetCompe.IsOwner());
    }

    private void EditComment()
    {
        int limit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_TEXT_LIMIT).param2;
        WindowsManager.Instance.Show<InputComment, Tuple<string, int>, string>(Tuple.Create(m_txtComment.Text, limit), Send);
    }

    private void Send(string comment)
    {
        // The label holds the last accepted text, so an unchanged comment costs no request.
        if (comment == m_txtComment.Text) return;
        var request = new ReqEditCompetitionComment { roomId = m_targetCompe.roomId, comment = comment };
        ObservableSocket.Request(request).HoldTaps().Subscribe(
            _ =>
            {
                m_targetCompe.comment = comment;
                m_txtComment.Text = comment;
            },
            static error => OutgameDialogManager.Instance.ShowInfomationDialog(error, () =>
            {
                // Once the competition can no longer be viewed, the menu closes after the message;
                // other errors leave the view open.
                if ((error as ResultException)?.Result() == packet.Result.ERROR_COMPE_EXPIRED_VIEWING)
                    FooterMenu.Instance.OnClickCloseMenuClose();
            })).BindTo(this);
    }
}
