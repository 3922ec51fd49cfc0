/*
 * Begin turns the stage's directional light by the stored angles and sets its strength, and
 * RevertDefault gives the light back. SetSpecialLightRot only stores values, so it has to come
 * before the Begin that shall use them.
 */
namespace Vandrix;

/// <summary>Turns the stage's light onto a hero while the camera shows its special.</summary>
public sealed class KyBattleLightEffect : Singleton<KyBattleLightEffect>
{
    /// <summary>In degrees, from the way the hero faces.</summary>
    private Vector3 m_specialLightRot;
    private float m_specialLightPower = 1;
    /// <summary>
    /// True only after Begin has really changed the light, so that RevertDefault leaves an
    /// untouched light alone.
    /// </summary>
    private bool m_isLit;

    public static void SetSpecialLightRot(Vector3 aRot, float lightPower)
    {
        if (!IsValid) return;
        Instance.m_specialLightRot = aRot;
        Instance.m_specialLightPower = lightPower;
    }

    public static void Begin(KyBattleHeroControl hero)
    {
        KyStageManager? stage = KyBattleController.StageManager;
        Light? light = stage != null ? stage.GetDireactionalLight() : null;
        if (!IsValid || light == null) return;
        // Only the hero's turn about the vertical axis is added: stored angles of (50, 30, 0) and
        // a hero facing 90 give (50, 120, 0).
        light.Transform.EulerAngles = Instance.m_specialLightRot + Vector3.UnitY * hero.Transform.EulerAngles.Y;
        stage!.AdaptDirectionalLightIntensityHeroSpecial(Instance.m_specialLightPower);
        Instance.m_isLit = true;
    }

    public static void RevertDefault()
    {
        if (!IsValid || !Instance.m_isLit) return;
        Instance.m_isLit = false;
        KyBattleController.RevertDirectionalLightDefault();
    }
}
