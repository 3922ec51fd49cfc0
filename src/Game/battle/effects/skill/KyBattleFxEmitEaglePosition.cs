/*
 * Reads the aim and the target from the owner's eagle action after one frame, or takes the owner's
 * position if there is no eagle. It then waits out m_delay, emits, and hands a HeroEffect switch
 * its owner and target before starting it.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Plays an effect where the owner's flyer has aimed the special, and is gone.</summary>
public sealed class KyBattleFxEmitEaglePosition : SubEffectEmitter
{
    protected override IEnumerator _crtnUpdate()
    {
        yield return null;
        if (m_battleHeroControl == null) yield break;
        KyHeroActionEagle? eagle = KyHeroActionEagleControl.EagleOf(m_battleHeroControl);
        // Read before the delay, so the effect lands where the aim was then.
        Vector3 emitPosition = eagle != null ? eagle.GetHeroSkillEmitPosition() : m_battleHeroControl.Transform.Position;
        KyBattleObject? skillTarget = eagle != null ? eagle.SpecialSkillTarget : null;
        if (m_delay >= 0) yield return new WaitSeconds(m_delay);
        // Either can vanish during the delay.
        if (m_battleHeroControl == null || !KyBattle3dRoot.IsValid) yield break;

        SceneObject copy = Emit(emitPosition, Quaternion.Identity, KyBattle3dRoot.Instance.Transform);
        if (copy.TryGetComponent(out KyBattleFxCustomOnOff? onOff) && onOff.m_PlayMode == KyBattleFxCustomOnOff.PlayMode.HeroEffect)
        {
            onOff.Owner = m_battleHeroControl.Hero;
            onOff.Target = skillTarget;
            onOff.Play();
        }
        Destroy(SceneObject);
    }
}
