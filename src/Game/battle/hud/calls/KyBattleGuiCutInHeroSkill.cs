namespace Vandrix;

/// <summary>The banner of a special attack, in which a second camera shows the hero.</summary>
public sealed class KyBattleGuiCutInHeroSkill : KyBattleGuiCutInBase
{
    public Image m_imgThunder = null!;
    public RawImage? m_imgHero;

    /// <summary>None: that of the battle's camera manager.</summary>
    public KyCutinPlayerCamera? cutInCamera;

    public void Stop()
    {
        m_queue?.Clear();
        Withdraw();
    }

    /// <summary>The template calls it at the end of the banner's way.</summary>
    public void onFinishTween()
    {
        m_goRoot.SetActive(false);
        KyBattleController.EndSpecialAttackCutin();
    }

    protected override void _onPlay(CRequest request)
    {
        if (cutInCamera == null && KyBattleController.Instance.m_CameraManager != null)
            cutInCamera = KyBattleController.Instance.m_CameraManager.CutinCamera;
        if (cutInCamera != null) cutInCamera.TryUpdateRenderTexture();
        m_imgThunder.Color = KyBattleGuiCutInHeroSkillManager.GetColorThunder(request.BattlePlayerLink);
        KyBattleController.BeginSpecialAttackCutin(request.BattlePlayerLink);
        if (cutInCamera != null && m_imgHero != null) m_imgHero.Texture = cutInCamera.m_Camera.TargetTexture;
    }
}
