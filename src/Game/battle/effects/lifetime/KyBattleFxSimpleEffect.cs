/*
 * Counts game time in FrameStep and ends the object through SkillEnd when its lifetime is up or,
 * if asked for, when the battle is over. SkillEnd can also be called from outside to end it early.
 */
namespace Vandrix;

/// <summary>A summoned thing that stays for a time and leaves with another effect.</summary>
public sealed class KyBattleFxSimpleEffect : Component, IBattleSkillObjectLimitterObject
{
    /// <summary>
    /// Stays 0 until Initialized is called, and 0 ends the object in its first frame.
    /// </summary>
    private float m_lifeTime;
    private float m_elapsedTime;
    private string? m_endEffect;
    private bool m_destroyOnGameResult;
    private bool m_hasEnded;

    public void Initialized(float lifeTime, string? endEffect, bool destroyOnGameResult)
    {
        m_lifeTime = lifeTime;
        m_elapsedTime = 0;
        m_endEffect = endEffect;
        m_destroyOnGameResult = destroyOnGameResult;
    }

    public void SkillEnd()
    {
        if (m_hasEnded || IsDestroyed) return;
        // Set at once, so a second call cannot create the end effect again.
        m_hasEnded = true;
        if (!string.IsNullOrEmpty(m_endEffect) && KyBattleFactory.IsValid)
            KyBattleFactory.CreateEffect(m_endEffect, Transform.Position, Transform.Rotation, Transform.LocalScale, 1, null, false, false);
        Destroy(SceneObject);
    }

    protected override void FrameStep()
    {
        m_elapsedTime += KyGameTimer.Game.deltaTime;
        bool isBattleOver = m_destroyOnGameResult && KyBattleController.IsValid && KyBattleController.IsGameEnded;
        if (m_lifeTime <= m_elapsedTime || isBattleOver) SkillEnd();
    }
}
