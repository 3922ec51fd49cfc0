using System.Globalization;

namespace Vandrix;

/// <summary>Shows how full the stage is.</summary>
public sealed class KyStageMakerUiStageItemCapacity : Singleton<KyStageMakerUiStageItemCapacity>
{
    [TemplateField(Required = true)] public Image m_imgProgress = null!;
    [TemplateField(Required = true)] public TextLabel m_txtPut = null!, m_txtLimit = null!;

    /// <summary>By the part that is full: from none, from a half, from 70 and from 90 per cent.</summary>
    public Color m_color00, m_color50, m_color70, m_color90;

    public void Initialize() => m_txtLimit.Text = KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT.ToString(CultureInfo.InvariantCulture);

    public void UpdateItemCount()
    {
        int cost = KyStageMakerBuildManager.Instance.CurrentPutCost;
        float full = MathF.Min((float)cost / KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT, 1);
        m_txtPut.Text = cost.ToString("D5", CultureInfo.InvariantCulture);
        m_imgProgress.FillAmount = full;
        m_imgProgress.Color = full switch { >= 0.9f => m_color90, >= 0.7f => m_color70, >= 0.5f => m_color50, _ => m_color00 };
    }
}
