/*
 * Shows the text of the marked piece in a panel that is tweened in and out. m_isOpen changes at
 * once, while the object stays active until the closing tween has ended.
 */
namespace Vandrix;

/// <summary>Tells about the piece under the catalogue's cursor.</summary>
public sealed class KyStageMakerUiSelectStageItemInfo : Singleton<KyStageMakerUiSelectStageItemInfo>
{
    public Tweener[] m_openCloseTweeners = [];
    [TemplateField(Required = true)] public TextLabel m_txtItemInfo = null!;
    private bool m_isOpen;

    public void Open(string itemInfo)
    {
        m_txtItemInfo.Text = itemInfo;
        // When the cursor goes from one piece to another, only the text changes and the tween is
        // not played again.
        if (m_isOpen) return;
        m_isOpen = true;
        SceneObject.SetActive(true);
        KyGameUtility.PlayTweenListBegining(m_openCloseTweeners, true);
    }

    public void Close()
    {
        if (m_isOpen && SceneObject.ActiveSelf) KyGameUtility.PlayTweenListBegining(m_openCloseTweeners, false);
        m_isOpen = false;
    }

    public void OnTweenFinished()
    {
        // If the panel was opened again in the meantime, m_isOpen is true and it stays visible.
        if (!m_isOpen) SceneObject.SetActive(false);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        KyGameUtility.SetIsEnableTweenList(m_openCloseTweeners, false);
        SceneObject.SetActive(false);
    }
}
