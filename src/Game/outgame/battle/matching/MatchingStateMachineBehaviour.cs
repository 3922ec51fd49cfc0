using Main.Common;

namespace Main.Battle;

/// <summary>For the last state of a show that leads into an online battle: leaving it opens the battle scene.</summary>
public sealed class MatchingStateMachineBehaviour : StateBehaviour
{
    public override void OnStateEnter(Animator animator, StateInfo state, int layer) => Log.Info(nameof(OnStateEnter));

    public override void OnStateExit(Animator animator, StateInfo state, int layer)
    {
        Log.Info(nameof(OnStateExit));
        animator.Enabled = false;
        MainContentViewManager.Instance.SetBlocking(true);
        KyGameStatus.Instance.battleMode = KyGameStatus.EBattleMode.Multi;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
    }
}
