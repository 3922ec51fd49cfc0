/*
 * Creates screen flashes under the singleton's transform and remembers those that a cure may end.
 * Exec adds a recoverable flash to the list, its timer's OnEnd takes it out again, and Recover
 * ends whatever is still listed.
 */
namespace Vandrix;

/// <summary>Plays the flashes that fill the player's screen.</summary>
public sealed class KyBattleSkillFlashManager : Singleton<KyBattleSkillFlashManager>
{
    private const string UsualFlash = "fx_skill_flash";

    private readonly List<SceneObject> m_recoverableFlashList = [];

    /// <param name="damager">the hero who is blinded</param>
    /// <param name="recoverable">a cure ends it early</param>
    public static void Exec(float skillTime, string effectName, KyBattleHeroControl? damager, bool recoverable)
    {
        SceneObject? flash = Create(effectName);
        if (flash == null) return;
        var particles = flash.GetComponentInChildren<ParticleSystem>();
        if (particles != null) particles.StartLifetime = skillTime;
        var unscaled = flash.GetComponent<YbUnscaleTimeParticle>();
        // Only a hero under the freeze-time buff has the flash run on unscaled time.
        if (unscaled != null) unscaled.Enabled = damager != null && damager.Hero.IsFreezeTimeBuff;

        var timer = flash.GetComponent<KyDestroyTimer>();
        // Without a timer a flash could not be ended early, so it is not listed.
        if (!recoverable || timer == null) return;
        List<SceneObject> flashes = Instance.m_recoverableFlashList;
        flashes.Add(flash);
        timer.OnEnd += () => flashes.Remove(flash);
    }

    public static void Exec(string effectName) => Create(effectName);

    public static void Recover()
    {
        if (!IsValid) return;
        // Walks a copy, because ending a timer can remove its flash from the list during the loop.
        foreach (SceneObject flash in Instance.m_recoverableFlashList.ToArray())
            if (flash != null) flash.GetComponent<KyDestroyTimer>()!.End();
    }

    private static SceneObject? Create(string effectName) =>
        IsValid ? SkillFx.Under(Instance.Transform, string.IsNullOrEmpty(effectName) ? UsualFlash : effectName, selfManage: false) : null;
}
