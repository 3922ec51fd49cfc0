/*
 * Drives the flame that the figure carries. ReadFireStages fills the stage list in burning order,
 * and LightFire(stage) then hands the present flame to a fade-out and fades the new one in.
 * createdObject is the flame now burning and fadeOutObject the one before it; ResetFadeCoroutine
 * stops both fades and, on request, removes both objects. ShowFire has to be called repeatedly, as
 * it applies the knocked-out flag to whatever flames exist at that moment.
 */
using System.Collections;

namespace Vandrix;

// The figure's flame burns down in three stages, each of which fades into the next.
public sealed partial class KyBattleHeroZereviControl
{
    private const int FIRE_EFFECT_PARTICLE_ARRAY_NUM = 20;

    /// <summary>The model's bone that carries the flame.</summary>
    public string fireEffectRootName = "";
    public FireEffectProperty hiFireEffect = new(), middleFireEffect = new(), lowFireEffect = new();
    public float fireEffectFadeTime = 1;

    /// <summary>
    /// One buffer serves the particle systems in turn. SetAlpha fills it, changes it and writes it
    /// back within one call, so nothing in it has to last.
    /// </summary>
    private readonly LivingParticle[] m_particles = new LivingParticle[FIRE_EFFECT_PARTICLE_ARRAY_NUM];
    private Transform? fireEffectRootTransform;
    private SceneObject? fadeOutObject, createdObject;
    private Routine? fadeOutCoroutine, fadeInCoroutine;
    private List<FireEffectProperty> fireEffectProperties = [];
    /// <summary>The hero is knocked out.</summary>
    private bool isInactiveFireEffect;

    /// <summary>
    /// The begin times come from the card's record and replace whatever the stages held; the list's
    /// order decides which index LightFire gets.
    /// </summary>
    private void ReadFireStages(KyMasterDataCardSkillRecord record)
    {
        hiFireEffect.Time = record.skill_type2_param1_min;
        middleFireEffect.Time = record.skill_type2_param2_min;
        lowFireEffect.Time = record.skill_type2_param3;
        fireEffectProperties = [hiFireEffect, middleFireEffect, lowFireEffect];
    }

    private void LightFire(int stage)
    {
        // Stops the fades but keeps the objects, because the burning flame is still needed for the
        // fade-out.
        ResetFadeCoroutine(false);
        if (createdObject != null)
        {
            // A fade-out that was just stopped will not reach its own Destroy, so its flame is
            // removed here before the field is reused.
            Destroy(fadeOutObject);
            // The local keeps hold of this very flame for the callback, since fadeOutObject may
            // name another one or null by the time it runs.
            SceneObject older = fadeOutObject = createdObject;
            fadeOutCoroutine = StartRoutine(Fade(older, 1, 0, () => Destroy(older)));
        }

        // Without the named bone the flame hangs on the model itself.
        Transform wick = fireEffectRootTransform != null ? fireEffectRootTransform : zereviModelObject.Transform;
        createdObject = SkillFx.At(wick.Position, wick.Rotation, fireEffectProperties[stage].name);
        if (createdObject != null)
        {
            createdObject.Transform.SetParent(wick, keepWorldPlacement: false);
            createdObject.Transform.LocalPosition = Vector3.Zero;
            createdObject.Transform.LocalRotation = Quaternion.Identity;
            fadeInCoroutine = StartRoutine(Fade(createdObject, 0, 1, null));
        }
        // With three stages this is stage 2. It stands outside the null check, so the warning is
        // given even if the effect could not be made.
        if (stage == fireEffectProperties.Count - 1) WarnOfLowFire();
    }

    /// <summary>The hero says it even while something keeps him silent.</summary>
    private void WarnOfLowFire()
    {
        const int Group = (int)MASTER_SOUND_ID.VO_PJ_HS_LOW_FIRE;
        KyBattlePlayer player = ownerHeroControl.BattlePlayer;
        // No matching voice means neither lip movement nor sound.
        if (KyBattleUtility.GetVoiceRecordRandom(player, Group) is not { } voice) return;

        if (player.m_heroFaceTextureController != null) player.m_heroFaceTextureController.PlayLipSync(voice, 0, 0);
        KyBattleHeroEffect speaker = ownerHeroControl.Effect;
        bool wasEnabled = speaker.voiceEnable;
        // SendVoice is called with the voice switched on, and the former setting is put back
        // straight after, so a silenced hero stays silent otherwise.
        speaker.voiceEnable = true;
        speaker.SendVoice(voice.file, ownerHeroControl.Hero.Transform, aIsAttach: true, ownerHeroControl.UserId, Group, 0);
        speaker.voiceEnable = wasEnabled;
    }

    private void ShowFire()
    {
        YbUtility.SetIsSceneObjectActive(createdObject, !isInactiveFireEffect);
        YbUtility.SetIsSceneObjectActive(fadeOutObject, !isInactiveFireEffect);
    }

    private void ResetFadeCoroutine(bool destroy)
    {
        StopRoutine(fadeOutCoroutine);
        StopRoutine(fadeInCoroutine);
        fadeOutCoroutine = fadeInCoroutine = null;
        // A new stage stops here and keeps its objects; the start and the end of an appearance go
        // on to destroy them.
        if (!destroy) return;

        Destroy(createdObject);
        Destroy(fadeOutObject);
        createdObject = fadeOutObject = null;
    }

    /// <summary>
    /// Runs on game time and calls then on reaching the end, not when the routine is stopped. With
    /// a fade time of 1, going from 0 to 1, a remainder of 0.25 gives Lerp(1, 0, 0.25), an alpha of
    /// 0.75. A fade time of 0 skips the loop, so nothing is divided by it.
    /// </summary>
    private IEnumerator Fade(SceneObject effect, float from, float to, Action? then)
    {
        ParticleSystem[] systems = effect.GetComponentsInChildren<ParticleSystem>(includeInactive: true);
        for (float left = fireEffectFadeTime; left > 0; left -= KyGameTimer.Game.deltaTime)
        {
            foreach (ParticleSystem system in systems) SetAlpha(system, float.Lerp(to, from, left / fireEffectFadeTime));
            yield return null;
        }
        then?.Invoke();
    }

    private void SetAlpha(ParticleSystem system, float alpha)
    {
        int count = system.GetParticles(m_particles);
        for (int i = 0; i < count; i++) m_particles[i].StartColor = m_particles[i].StartColor with { A = alpha };
        system.SetParticles(m_particles, count);
    }

    /// <summary>One stage of the flame.</summary>
    [TemplateRecord]
    public sealed class FireEffectProperty
    {
        /// <summary>Of its effect.</summary>
        public string name = "";

        /// <summary>Seconds after the start at which it begins.</summary>
        public float Time { get; set; }
    }
}
