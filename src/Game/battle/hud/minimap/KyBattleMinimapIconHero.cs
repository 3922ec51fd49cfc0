namespace Vandrix;

/// <summary>A hero on the minimap: a team-mate's face, or a plain mark for an enemy.</summary>
public class KyBattleMinimapIconHero : KyBattleMinimapIcon
{
    public Image m_IconCircle = null!, m_IconFace = null!;

    /// <summary>For blue and red.</summary>
    public Sprite[] m_DefaultCircleSprites = [];

    /// <summary>The face with its ground, and the ring round it that takes the team's colour.</summary>
    public SceneObject m_goFace = null!;
    public Image? m_imgTeamRing;

    private bool ShowsFace => KyBattleController.IsReplayOrSpectate() || m_targetObj!.GroupId == KyBattleController.GetLocalPlayerGroupId();

    public virtual void SetInfoHero(structure.Player aPlayer, KyBattleObject aTarget, float aInitialRotY)
    {
        m_targetObj = aTarget;
        m_goFace.SetActive(ShowsFace);
        m_IconCircle.ShowSprite(ShowsFace ? null : m_DefaultCircleSprites.ElementAtOrDefault(aTarget.GroupId - 1));
        if (m_imgTeamRing != null) m_imgTeamRing.Dye(KyBattleUtility.GetTeamColor(aTarget.GroupId));
        if (aPlayer.heroInfo is { } hero) UpdateIconFace(hero.heroId, hero.costumeNo, aTarget);
    }

    public void UpdateIconFace(int heroId, int customId, KyBattleObject aTarget)
    {
        if (!ShowsFace || KyMasterDataHero.GetById(heroId) is not { } hero) return;
        int userId = aTarget.m_Type == battle.TARGET_TYPE.PLAYER ? aTarget.Id : 0;
        KyBattleGuiResourceHolder.GetHeroDeckIcon(KyBattleGuiResourceHolder.GetHeroFaceName(hero.file, customId, userId),
            m_IconFace.ShowSprite);
    }

    public override void UpdatePosition(in KyBattleMinimap.pivot aPivot, float dt, float aMapRot)
    {
        bool isShown = !IsTargetGone && !IsHiddenFromPlayer(m_targetObj!);
        SceneObject.SetActive(isShown);
        if (!isShown) return;
        base.UpdatePosition(aPivot, dt, aMapRot);
        _updateFaceIcon(aMapRot);
    }

    /// <summary>An invisible enemy; watchers see everybody.</summary>
    public static bool IsHiddenFromPlayer(KyBattleObject hero) =>
        hero.IsInvisible() && KyBattleController.GetManualPlayer() != null && hero.GroupId != KyBattleController.GetLocalPlayerGroupId();

    /// <summary>The mark stays upright on a map that turns.</summary>
    protected virtual void _updateFaceIcon(float aMapRot) => Transform.SetAngle(-aMapRot);
}
