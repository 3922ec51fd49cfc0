/*
 * Applies a numbered setting to an effect that a clip plays. Apply looks for the id in Settings,
 * copies the entry to the effect's KyBattleTimelineEffectOverrideObject, adding that component if
 * needed, and starts it. An id that is not listed leaves the effect as it is.
 */
namespace Vandrix;

/// <summary>Numbered changes that a hero's clips can ask of the effects that they play.</summary>
public sealed class KyBattleTimelineEffectOverride : Component
{
    /// <summary>When an effect shows and hides, in seconds, and how fast its particles go.</summary>
    [TemplateRecord]
    public sealed class OverrideSetting
    {
        public int Id;
        public bool IsShowingTimeEnabled, IsHidingTimeEnabled, IsChangingParticleSystemSpeedEnabled;
        /// <summary>
        /// Each number counts only while its flag above is on.
        /// </summary>
        public float ShowingTime, HidingTime, ParticleSystemSpeed = 1;
    }

    public OverrideSetting[] Settings = [];

    public static void CopySettingToObject(OverrideSetting setting, KyBattleTimelineEffectOverrideObject overrideObject)
    {
        // The flags must be copied each time, because the override object clears those for showing
        // and hiding once they are used.
        overrideObject.IsShowingTimeEnabled = setting.IsShowingTimeEnabled;
        overrideObject.ShowingTime = setting.ShowingTime;
        overrideObject.IsHidingTimeEnabled = setting.IsHidingTimeEnabled;
        overrideObject.HidingTime = setting.HidingTime;
        overrideObject.IsChangingParticleSystemSpeedEnabled = setting.IsChangingParticleSystemSpeedEnabled;
        overrideObject.ParticleSystemSpeed = setting.ParticleSystemSpeed;
    }

    public void Apply(int id, SceneObject effectObject)
    {
        foreach (OverrideSetting setting in Settings)
        {
            if (setting.Id != id) continue;
            var overrideObject = effectObject.GetOrAddComponent<KyBattleTimelineEffectOverrideObject>();
            CopySettingToObject(setting, overrideObject);
            overrideObject.Play();
            // Only the first entry with the id is used.
            return;
        }
    }
}
