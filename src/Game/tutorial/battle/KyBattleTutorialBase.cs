using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>The battle's side of a lesson: it stages each step and tells when that is over. There is one while a lesson runs.</summary>
public abstract class KyBattleTutorialBase : Singleton<KyBattleTutorialBase>
{
    protected const int AllSlots = -1;

    /// <summary>The stage's sets of lands: that of a match, and the one land on which capturing is practised.</summary>
    protected const int MatchLands = 0, PracticeLands = 4;

    protected readonly OneShot<Unit> onSetupCompleteSubject = new();

    protected static KyBattleHeroControl Player => KyBattleController.GetManualPlayer()!;
    protected static KyBattleManagerTutorial Battle => KyBattleController.GetTutorialManager()!;
    protected static List<KyStageLand> Lands => KyBattleController.GetAllLandPoint() ?? [];

    /// <summary>Whether a skip may destroy the lesson now.</summary>
    public virtual bool CanSkip() => true;

    /// <summary>Over when the picture has opened.</summary>
    public IObservable<Unit> SetupTutorial() => Run(SetUpAndOpen(), onSetupCompleteSubject);

    protected static void SetTutorialCamera(CameraParam shot) =>
        KyBattleController.SetTutorialCamera(shot.target, shot.fov, shot.posInter, shot.rotInter, shot.fovInter, shot.anchorPosInter);

    protected static void WarpPlayer(Transform place) => Player.Warp(place.Position, place.Rotation, updateTargetPosition: false);

    protected static void BlockDeck(bool special, bool equip, bool cards)
    {
        KyBattleDeckHeroManager.BlockSpecialSkill(special);
        KyBattleDeckCardManager.BlockCardEquip(equip);
        KyBattleDeckCardManager.BlockCardSkill(cards, AllSlots);
        KyBattleGuiChatManager.SetIsActive(false);
    }

    protected static void ShowLandCounts()
    {
        KyBattleGuiBaseDestruction.RefreshView();
        KyBattleGuiBaseDestruction.SetIsFlashEnable(false);
    }

    protected static void ShowLandPlates()
    {
        foreach (KyStageLand land in Lands)
        {
            KyBattleGuiStageLandNameManager.RegistStageLand(land);
            KyBattleGuiStageLandNameManager.SetIsVisibleId(true, (EStageLandId)land.LandId);
            if (land.SceneObject.TryGetComponentInChildren(out KyStageLandFxKeyColor? key)) key.UpdateColor(false);
        }
    }

    /// <summary>Prepares the lesson behind the closed picture. The player's hero is there.</summary>
    protected abstract IEnumerator StateSetup();

    /// <summary>Starts a step, and gives the signal that it fires at its end.</summary>
    protected IObservable<Unit> Run(IEnumerator step, OneShot<Unit> signal)
    {
        StartRoutine(Steps());
        return signal;

        IEnumerator Steps()
        {
            yield return step;
            signal.Fire(Unit.Default);
        }
    }

    private IEnumerator SetUpAndOpen()
    {
        while (KyBattleController.GetManualPlayer() == null) yield return null;
        yield return StateSetup();
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
        while (!KySceneManager.Instance.IsOpened()) yield return null;
    }

    /// <summary>A shot: where the camera goes, how wide it sees, and at which rates it gets there.</summary>
    [TemplateRecord]
    public sealed class CameraParam
    {
        public Transform target = null!;
        public float fov = 30, posInter = 4, rotInter = 4, fovInter = 3, anchorPosInter = 4;
    }
}
