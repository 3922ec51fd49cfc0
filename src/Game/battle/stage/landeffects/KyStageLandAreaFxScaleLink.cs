/*
 * Sizes an effect by its land: SetLand must come first and gives a starting scale from
 * MaxAreaSize, then FrameStep follows AreaSize once an owner is set.
 */
namespace Vandrix;

/// <summary>Keeps an effect as large as a land.</summary>
public sealed class KyStageLandAreaFxScaleLink : Component
{
    private KyStageLand? m_landLink;

    public void SetLand(KyStageLand aLand)
    {
        m_landLink = aLand;
        Transform.LocalScale = new Vector3(aLand.MaxAreaSize * 2);
    }

    protected override void FrameStep()
    {
        if (m_landLink != null && KyBattlePlayerManager.IsBattlePlayerOwnerSetted())
            Transform.LocalScale = new Vector3(m_landLink.AreaSize);
    }
}
