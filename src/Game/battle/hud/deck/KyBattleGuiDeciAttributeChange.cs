namespace Vandrix;

/// <summary>Shows for a moment the attribute that the hero has taken on with a card.</summary>
public sealed class KyBattleGuiDeciAttributeChange : Singleton<KyBattleGuiDeciAttributeChange>
{
    public KyUguiImage m_uguiImgAttribute = new();
    public Image m_imgBg = null!;
    public TextLabel m_txtName = null!;
    public KyTweenTarget m_twTarget = new();
    public KyUguiTweenGroup m_twgrpOpen = new();

    public static void Open(EAttributeType aAttribute)
    {
        if (IsValid) Instance.Show(aAttribute);
    }

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twTarget.Initialize(true);
        m_twgrpOpen.Initialize();
        m_twgrpOpen.RegistTweenListEndCallback(() => m_twTarget.SetIsTargetActive(false));
    }

    private void Show(EAttributeType attribute)
    {
        m_twTarget.Initialize(true);
        KyBattleGuiResourceHolder.GetCardAtrributeSprite(attribute, m_uguiImgAttribute.SetSprite);
        m_imgBg.Dye(KyColorDefine.GetColorAttribute(attribute));
        m_txtName.Text = KyGameUtility.GetAttributeText(attribute);
        m_twTarget.SetIsTargetActive(true);
        m_twgrpOpen.Play(true);
    }
}
