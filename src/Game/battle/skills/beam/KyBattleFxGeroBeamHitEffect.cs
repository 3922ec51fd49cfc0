namespace Vandrix;

/// <summary>Shows where a beam strikes, for as long as hits keep winding its timer up.</summary>
public sealed class KyBattleFxGeroBeamHitEffect : Component
{
    private float time;

    /// <summary>The seconds that it has left.</summary>
    public float Time { get => time; set => time = value; }

    public void UpdateTimer(float dt)
    {
        if (!SceneObject.ActiveSelf) return;

        time -= dt;
        if (time >= 0) return;

        time = 0;
        SetActive(false);
    }

    public void SetActive(bool flag)
    {
        if (!SceneObject.TryGetComponent(out KyBattleFxInOutEffect? inOut)) SceneObject.SetActive(flag);
        else if (flag == (inOut.IsActive && inOut.IsInPlayIn)) return;
        else if (flag) inOut.PlayIn(reset: true);
        else inOut.PlayOut(reset: true, 0, isIgnoreTimeScale: false);
    }
}
