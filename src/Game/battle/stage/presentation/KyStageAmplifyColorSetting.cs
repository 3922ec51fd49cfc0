namespace Vandrix;

/// <summary>The colour table through which this stage is seen while no skill asks for another.</summary>
public sealed class KyStageAmplifyColorSetting : Component
{
    public Texture2D? m_LutTexture;
    public float m_BlendAmount = 0.3f;

    public Texture2D? GetLutTexture() => m_LutTexture;
    public void SetLutTexture(Texture2D? aTexture) => m_LutTexture = aTexture;
    public void SetBlendAmount(float aAmount) => m_BlendAmount = aAmount;

    protected override void StartStep()
    {
        if (KyBattleColorFilterManager.IsValid) KyBattleColorFilterManager.SetDefault(m_BlendAmount, m_LutTexture);
    }
}
