/*
 * Draws the action slot and turns gestures on it into calls to the footer. SetData shows the
 * item's action and gives the flick button the pictures and callbacks for the neighbouring
 * actions, which form a ring in enum order. A completed flick calls the footer, which changes the
 * item and refreshes the list, so the slot is drawn again with new neighbours. A tap leaves the
 * action as it is and only puts or erases with what is in the hand.
 */
using static Vandrix.KyStageMakerUiFooterMainMenu;

namespace Vandrix;

/// <summary>The slot in the middle of the builder's bar: a tap puts or erases, a flick changes between that and looking around.</summary>
public sealed class KyStageMakerUiUseStageItemAction : Component
{
    [TemplateField(Required = true)] public KyStageMakerUiUseStageItemList m_parentList = null!;
    [TemplateField(Required = true)] public KyStageMakerUiUpDownFlickButton m_flickPutItem = null!;
    [TemplateField(Required = true)] public TextLabel m_txtActionName = null!;

    /// <summary>Lies over the slot while the catalogue is open.</summary>
    [TemplateField(Required = true)] public Image m_imgDisable = null!;
    [TemplateField(Required = true)] public Sprite m_spriteUnselected = null!, m_spritePut = null!, m_spriteErase = null!;
    public SceneObject[] m_goDisableOnSelectStageItemMode = [];

    private readonly int m_numActionTypes = Enum.GetValues<ActionType>().Length;
    private KyStageMakerUiUseStageItemItem m_item = new();
    private Dictionary<ActionType, string>? m_dictActionNameByActionType;

    public enum ActionType { Unselected, Put, Erase }

    public KyStageMakerUiUpDownFlickButton FlickButton => m_flickPutItem;

    private static KyStageMakerUiFooterMainMenu Footer => KyStageMakerUiFooterMainMenu.Instance;
    private ActionType Next => Step(1);
    /// <summary>
    /// Going forward by one less than the count equals going back by one and keeps the sum from
    /// turning negative, which % would pass on.
    /// </summary>
    private ActionType Previous => Step(m_numActionTypes - 1);

    public void SetData(KyStageMakerUiUseStageItemItem item)
    {
        m_item = item;
        bool isEditing = item.Mode == Mode.EditStage;
        m_imgDisable.SceneObject.SetActive(!isEditing);
        foreach (SceneObject shown in m_goDisableOnSelectStageItemMode) shown.SetActive(isEditing);
        m_txtActionName.Text = NameOf(item.ActionType);
        // Setup would break off the running change and lose its callback. The refresh that follows
        // the finished change does the setup instead.
        if (m_flickPutItem.IsChanging) return;
        m_flickPutItem.SetEnableButton(isEditing);
        // The two change callbacks work out Next and Previous when they run, from the item's
        // action at that moment.
        m_flickPutItem.Setup(
            SpriteOf(item.ActionType), SpriteOf(Next), SpriteOf(Previous), onTap, true, () => Change(Next), () => Change(Previous));
    }

    /// <summary>
    /// The remainder closes the ring of three: Erase (2) plus 1 gives 0, Unselected, and Unselected
    /// (0) plus 2 gives 2, Erase.
    /// </summary>
    private ActionType Step(int step) => (ActionType)(((int)m_item.ActionType + step) % m_numActionTypes);

    private Sprite SpriteOf(ActionType action) => action switch
    {
        ActionType.Put => m_spritePut,
        ActionType.Erase => m_spriteErase,
        _ => m_spriteUnselected,
    };

    private string NameOf(ActionType action)
    {
        // Built at the first use and kept, so the texts are looked up once for each slot
        // component.
        m_dictActionNameByActionType ??= new()
        {
            [ActionType.Unselected] = KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_UNSELECTED),
            [ActionType.Put] = KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_PUT),
            [ActionType.Erase] = KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_DELETE),
        };
        return m_dictActionNameByActionType[action];
    }

    private void onTap()
    {
        // The end of a flick must not count as a tap, and Unselected has nothing to put or erase.
        if (!m_parentList.IsFlicking() && m_item.ActionType != ActionType.Unselected) StageMakerBuilder.PutStageItem();
    }

    private static void Change(ActionType action)
    {
        // Put has to take the last piece up again, which ChangeActionType does not do; for the
        // other two it sets the hand itself.
        if (action == ActionType.Put) Footer.SelectLastSelectedItem();
        else Footer.ChangeActionType(action);
    }
}
