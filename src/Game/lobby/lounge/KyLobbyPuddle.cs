/*
 * Keeps a list of the heroes in contact with the water and lets each one splash while it moves
 * fast enough. Collision enter and exit add and remove entries, and FrameStep walks the list and
 * calls Splash, which plays the effect and the sound. The timer sits in the entry, so heroes
 * splash independently of one another.
 */
namespace Vandrix;

/// <summary>Water that splashes under whoever runs through it.</summary>
public sealed class KyLobbyPuddle : Component
{
    public float m_splashInterval = 0.3f;

    /// <summary>The square of the speed from which on feet splash.</summary>
    public float m_heroSpeedToGenerateSplash = 1;
    public AudioClip? m_splashSEFile;

    private readonly List<HeroPuddleInfo> m_heroPuddleInfoList = [];

    /// <summary>Some heroes have a second body, which makes splashes of its own.</summary>
    private sealed record HeroPuddleInfo(KyBattleHeroBase Hero, bool IsSubUnit)
    {
        /// <summary>
        /// Starts at 0, so the first fast frame after stepping in splashes at once.
        /// </summary>
        public float SplashTimer { get; set; }
    }

    protected override void CollisionEnterStep(Collision collision)
    {
        if (HeroIn(collision) is not { } entry) return;
        // A repeated enter replaces the old entry, so that a body is listed once and does not
        // splash twice as often.
        m_heroPuddleInfoList.RemoveAll(other => IsSame(other, entry));
        m_heroPuddleInfoList.Add(entry);
    }

    protected override void CollisionExitStep(Collision collision)
    {
        if (HeroIn(collision) is { } entry) m_heroPuddleInfoList.RemoveAll(other => IsSame(other, entry));
    }

    protected override void FrameStep()
    {
        // Runs backwards because RemoveAt shifts the later entries down.
        for (int i = m_heroPuddleInfoList.Count - 1; i >= 0; i--)
        {
            HeroPuddleInfo entry = m_heroPuddleInfoList[i];
            if (entry.Hero == null) m_heroPuddleInfoList.RemoveAt(i);
            else if (entry.Hero.Speed.LengthSquared() >= m_heroSpeedToGenerateSplash) Splash(entry);
        }
    }

    private void Splash(HeroPuddleInfo entry)
    {
        // Counts only in frames when the hero is fast enough; for one who stands still the rest of
        // the interval waits.
        entry.SplashTimer -= Time.Delta;
        if (entry.SplashTimer > 0) return;

        entry.SplashTimer = m_splashInterval;
        if (KyLobbyEffectManager.IsValid) KyLobbyEffectManager.Instance.PlayEffectPuddle(entry.Hero.Transform);
        if (m_splashSEFile != null) KyAudioManager.PlaySe3D(m_splashSEFile, entry.Hero.Transform.Position);
    }

    private static HeroPuddleInfo? HeroIn(Collision collision)
    {
        SceneObject other = collision.SceneObject;
        return other.Layer == LayerId.BattleObj && other.TryGetComponent(out KyBattleHeroBase? hero)
            ? new HeroPuddleInfo(hero, other.GetComponent<KyBattleHeroVarideControl>() != null)
            : null;
    }

    /// <summary>
    /// Equal ids alone do not match: a hero and a second body with the same m_Id differ in
    /// IsSubUnit and keep separate entries.
    /// </summary>
    private static bool IsSame(HeroPuddleInfo a, HeroPuddleInfo b) =>
        a.Hero == b.Hero || (a.Hero != null && b.Hero != null && a.Hero.m_Id == b.Hero.m_Id && a.IsSubUnit == b.IsSubUnit);
}
