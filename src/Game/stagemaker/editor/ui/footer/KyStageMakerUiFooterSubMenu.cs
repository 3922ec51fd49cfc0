/*
 * Shows one of two button groups, for putting or for erasing, under a common root. HandTools opens
 * and closes it when the piece in hand changes.
 */
namespace Vandrix;

/// <summary>What a thumb does with the piece in the builder's hand, or with the eraser.</summary>
public sealed class KyStageMakerUiFooterSubMenu : Singleton<KyStageMakerUiFooterSubMenu>
{
    [TemplateField(Required = true)] public SceneObject m_goPutMenuRoot = null!, m_goEraseMenuRoot = null!;
    [TemplateField(Required = true)] public Button m_btnClosePutMenu = null!, m_btnCloseEraseMenu = null!;

    public enum Mode { Put, Erase }

    public void Open(Mode mode)
    {
        SceneObject.SetActive(true);
        m_goPutMenuRoot.SetActive(mode == Mode.Put);
        m_goEraseMenuRoot.SetActive(mode == Mode.Erase);
    }

    /// <summary>
    /// Hides the menu only: the piece stays in the hand, and HandTools opens the menu again once
    /// another id is carried.
    /// </summary>
    public void Close() => SceneObject.SetActive(false);

    protected override void StartStep()
    {
        m_btnClosePutMenu.OnClickUniqueAsObservable().Subscribe(_ => Close()).BindTo(this);
        m_btnCloseEraseMenu.OnClickUniqueAsObservable().Subscribe(_ => Close()).BindTo(this);
        Close();
    }
}
