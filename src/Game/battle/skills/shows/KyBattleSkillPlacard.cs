/*
 * StartSkill opens a window of param1 seconds, during which ShowPlacardEffect puts a board on the
 * ground below a fallen hero, facing the owner. FrameStep counts game time and closes the window
 * when it runs out or the battle stops. Closing it does not remove the boards that already stand.
 */
namespace Vandrix;

/// <summary>For a while, a sandwich board is left wherever the hero knocks somebody out.</summary>
public sealed class KyBattleSkillPlacard : Component
{
    public const string EFFECT_OBJECT_NAME_PLACARD1 = "fx_skill_scanline2D_dokkiri01";
    public const string EFFECT_OBJECT_NAME_PLACARD2 = "fx_skill_scanline2D_dokkiri02";
    public const string EFFECT_OBJECT_NAME_FACE = "fx_skill_scanline2D_face_01";

    private KyBattleHeroControl owner = null!;
    private float duration, timer;
    private bool skillEnabled, isNG;

    /// <param name="skillParam">seconds</param>
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        owner = heroControl;
        duration = skillParam.param1;
        skillEnabled = true;
        isNG = heroControl.Is(MASTER_HERO_ID.NG00);
        timer = 0;
        if (isNG) ShowFaceEffect();
    }

    public void StopSkill() => skillEnabled = false;
    public void ShowFaceEffect() => ShowFx.Face(owner, EFFECT_OBJECT_NAME_FACE);

    public void ShowPlacardEffect(KyBattleHeroControl deadPlayer)
    {
        // The owner's own fall leaves no board.
        if (!skillEnabled || deadPlayer == owner) return;
        SceneObject? board = ShowFx.AtFallen(deadPlayer, owner, isNG ? EFFECT_OBJECT_NAME_PLACARD2 : EFFECT_OBJECT_NAME_PLACARD1);
        if (board == null) return;
        board.GetOrAddComponent<KyBattleFxMayFall>().Initialize();
        // The board has its own life beyond the window, so its timer is marked to end with the
        // game's result.
        ShowFx.EndWithGame(board);
    }

    /// <summary>
    /// isNG stays set after the window closes, so skillEnabled has to be asked too.
    /// </summary>
    public int GetKillEnemyVoiceGroupId() =>
        (int)(skillEnabled && isNG ? MASTER_SOUND_ID.VO_NG_SEASON_CARD_KILL_ENEMY : MASTER_SOUND_ID.VO_KILL_ENEMY);

    protected override void FrameStep()
    {
        if (!skillEnabled) return;
        timer += KyGameTimer.Game.deltaTime;
        if (!KyBattleUtility.IsBattleRunning() || duration <= timer) StopSkill();
    }
}
