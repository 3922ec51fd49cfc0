/*
 * Lets the player copy the name and code of a transfer. Closing goes through the base's Check,
 * which asks the server first: Hide runs while the account is still registered here, otherwise the
 * game starts anew as a guest.
 */
namespace Main.Windows;

/// <summary>Shows what the player types on the other device.</summary>
public sealed class KyConfigMenuTransferIssue : TransferPanel
{
    public KyConfigMenuTransferForm mTransferForm = null!;
    public TextLabel mTextName = null!, mTextCode = null!;
    public List<SceneObject> mUserNameItems = [];

    public void Init()
    {
        bool isShown = ShowsUserName();
        foreach (SceneObject part in mUserNameItems) part.SetActive(isShown);
    }

    public void CopyCode() => YbUtility.CopyExactTextToClipboard(mTextCode.Text);
    public void CopyName() => YbUtility.CopyExactTextToClipboard(mTextName.Text);

    public void CloseAll()
    {
        Check();
        // Check's answer may come later; the form does not wait for it.
        mTransferForm.SceneObject.SetActive(false);
    }

    public override bool OnClickAndroidBackKey()
    {
        Check();
        return true;
    }

    protected override void Hide()
    {
        SceneObject.SetActive(false);
        mTextName.Text = mTextCode.Text = "";
    }
}
