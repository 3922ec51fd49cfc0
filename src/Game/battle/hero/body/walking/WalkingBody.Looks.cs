/*
 * Handles the visible side of a walking body: the flinch on the damage layer, the level of detail,
 * updating while off screen, and the return of one hero's pack. PlayDamage starts the coroutine
 * StatePlayDamage, which raises the layer's weight quickly to m_targetDamageLayerWeight and lets
 * it sink back to 0. StopDamageMotion cuts that short.
 */
using System.Collections;

namespace Vandrix;

public abstract partial class WalkingBody
{
    // Of the damage layer's weight, a second.
    private const float FlinchInSpeed = 50, FlinchOutSpeed = 2.5f;

    /// <summary>
    /// Peak weight of the flinch. The coroutine reads it again each frame, so lowering it also ends
    /// a rise that is under way.
    /// </summary>
    private float m_targetDamageLayerWeight = 1;

    /// <summary>Flinches over whatever the hero is doing.</summary>
    /// <param name="aFrom">where the attacker stands</param>
    public void PlayDamage(Vector3 aFrom, Vector3 aHitPos, ATK_ATTR aAtkAttr)
    {
        if ((aAtkAttr & ATK_ATTR.NO_DAMAGE_EFFECT) != 0 || IsFreezeDebuff(false) || m_targetDamageLayerWeight < float.Epsilon) return;
        // Set before the coroutine fires trg_damage, so the direction flags are in place when the
        // trigger is.
        bool_damage_up = (aAtkAttr & ATK_ATTR.DAMAGE_UPPER) != 0;
        bool_damage_down = (aAtkAttr & ATK_ATTR.DAMAGE_LOWER) != 0;
        // A flinch still running is dropped first; two coroutines would write different weights to
        // the same layer.
        StopRoutine(nameof(StatePlayDamage));
        StartRoutine(StatePlayDamage(aFrom));
    }

    /// <summary>At 0 the hero does not flinch at all.</summary>
    public void SetTargetDamageLayerWeight(float weight) => m_targetDamageLayerWeight = weight;

    public void StopDamageMotion()
    {
        StopRoutine(nameof(StatePlayDamage));
        // The stopped coroutine never reaches its own last line, so without this the layer would
        // keep its weight.
        Model.SetLayerWeight(m_damageLayerIndex, 0);
    }

    public override void ChangeModelLayer(int aLayer) => YbUtility.ChangeLayerRecursivly(ModelObject, aLayer);

    public void FixLODLevel(int aFixedLevel)
    {
        if (m_lodSwitcher == null) return;
        m_lodSwitcher.SetFixedLevel(aFixedLevel);
        m_lodSwitcher.ComputeLevel();
    }

    public void ReleaseFixedLODLevel()
    {
        // A negative FixedLevel means that no level is fixed, so there is nothing to release.
        if (m_lodSwitcher == null || m_lodSwitcher.FixedLevel < 0) return;
        m_lodSwitcher.ReleaseFixedLevel();
        m_lodSwitcher.ComputeLevel();
    }

    public void SetAnimationUpdateAlways(bool isAlways) => Model.AlwaysAnimate = isAlways;

    public void SetRenderUpdateAlways(bool isAlways)
    {
        SkinnedMeshRenderer? renderer = GetSkinnedMeshRenderer();
        if (renderer != null) renderer.UpdateWhenOffscreen = isAlways;
    }

    public SkinnedMeshRenderer? GetSkinnedMeshRenderer() =>
        ModelObject == null ? null : ModelObject.GetComponentInChildren<SkinnedMeshRenderer>();

    /// <summary>The pack that has flown as a turret is on its hero's back again.</summary>
    public void EndSkillTurretMoveMySelf(int heroId)
    {
        if (heroId != (int)MASTER_HERO_ID.RE00) return;
        Transform? pack = m_heroAnim.FindTransform("pack_bone_Hips");
        if (pack != null)
            KyBattleFactory.CreateEffect("fx_re00_pack_appear", Vector3.Zero, Quaternion.Identity, Vector3.One, 1, pack, true, true);
        // Done even when the hip bone is not found; only the effect depends on that bone.
        m_heroAnim.SetBoneScale("pack_bone_Reference1", Vector3.One);
    }

    private IEnumerator StatePlayDamage(Vector3 aFrom)
    {
        // Height is dropped, so an attacker above or below counts only by compass direction.
        Vector3 toAttacker = (aFrom - Transform.Position) with { Y = 0 };
        float angle = Maths.Angle(Transform.Forward, toAttacker) / 180;
        // The result runs from -1 to 1. Facing +Z, an attacker at +X gives 90 / 180 = 0.5, one at
        // -X gives -0.5, and one straight behind gives 1.
        dir_damage = Vector3.Cross(Transform.Forward, toAttacker).Y < 0 ? -angle : angle;
        trg_damage();

        float rate = 0.0001f;
        while (rate < m_targetDamageLayerWeight)
        {
            // The cap makes the rate land exactly on the target, which ends the loop. At 60 frames
            // a second a step is about 0.83, so full weight takes two frames.
            rate = MathF.Min(rate + FlinchInSpeed * deltaTime, m_targetDamageLayerWeight);
            Model.SetLayerWeight(m_damageLayerIndex, rate);
            yield return null;
        }
        while (rate > 0)
        {
            Model.SetLayerWeight(m_damageLayerIndex, rate);
            // From a weight of 1 the fade lasts 1 / 2.5 = 0.4 seconds.
            rate -= FlinchOutSpeed * deltaTime;
            yield return null;
        }
        // The loop leaves once the rate is 0 or less, but the last weight written was still above
        // 0.
        Model.SetLayerWeight(m_damageLayerIndex, 0);
    }
}
