/*
 * Lets the battle code shake the player's camera, either by a single request to the JitterMotion
 * or by a KyCameraShake component that runs for a time. Timed shakes are added to the shaker's own
 * object and listed until they are destroyed. Destroying them all also puts back the shaker's
 * values that CreationStep stored.
 */
namespace Vandrix;

public abstract partial class KyPlayerCameraBase
{
    [TemplateField(Required = true)] public JitterMotion m_shaker = null!;

    private readonly List<KyCameraShake> m_cameraShakeList = [];
    private float m_shakerDefaultDecay, m_shakerDefaultIntencity;

    public JitterMotion GetJitterMotion() => m_shaker;

    /// <summary>A jump ahead, for a blow that has landed.</summary>
    public void PlayHit() => m_shaker.hitZoom = true;

    /// <summary>A jolt, for a blow that was taken.</summary>
    public void PlayDamage() => m_shaker.damageShake = true;

    public KyCameraShake PlayCameraShake(float aDelay, float aDuration, float aFadeOutDuration, float aPower, bool aIsAutoDeath)
    {
        var shake = m_shaker.SceneObject.AddComponent<KyCameraShake>();
        m_cameraShakeList.Add(shake);
        shake.Play(aDelay, aDuration, aFadeOutDuration, aPower, aIsAutoDeath);
        return shake;
    }

    public void DestroyCameraShake(KyCameraShake aCameraShake)
    {
        // Remove fails for a shake that is not listed, so a second call for the same one does
        // nothing.
        if (m_cameraShakeList.Remove(aCameraShake)) Destroy(aCameraShake);
    }

    public void DestroyCameraShakeAll()
    {
        if (m_cameraShakeList.Count == 0) return;
        foreach (KyCameraShake shake in m_cameraShakeList) DestroyNow(shake);
        m_cameraShakeList.Clear();
        // A destroyed shake can't reach the end of its routine, where it would restore these
        // values itself.
        RevertCameraJitterMotionShakeDefaultParam();
    }

    public void RevertCameraJitterMotionShakeDefaultParam()
    {
        m_shaker.shakeDecay = m_shakerDefaultDecay;
        m_shaker.coefShakeIntensity = m_shakerDefaultIntencity;
    }

    public void SetCameraHeroUniqueShake(KyBattleHeroControl hc) => m_shaker.SceneObject.AddComponent<KyCameraHeroUniqueShake>().Setup(hc);
}
