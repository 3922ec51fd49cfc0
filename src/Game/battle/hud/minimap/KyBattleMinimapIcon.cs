namespace Vandrix;

/// <summary>A mark on the minimap that follows something on the stage.</summary>
public abstract class KyBattleMinimapIcon : Component
{
    protected KyBattleObject? m_targetObj;

    public KyBattleObject? Target => m_targetObj;

    protected bool IsTargetGone => m_targetObj == null || (m_targetObj.m_Type == battle.TARGET_TYPE.PLAYER && m_targetObj.Hp < 1);

    /// <param name="aMapRot">the map's angle now</param>
    public virtual void UpdatePosition(in KyBattleMinimap.pivot aPivot, float dt, float aMapRot)
    {
        UpdateColor(dt);
        Vector3 world = m_targetObj!.Transform.Position;
        ((RectTransform)Transform).AnchoredPosition = new Vector2(world.X, world.Z) * aPivot.rate;
    }

    protected virtual void UpdateColor(float dt) { }
}
