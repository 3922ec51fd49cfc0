/*
 * GameWin readies the hero, starts its win and keeps the rank; ActionGameWin then uses that rank
 * to put the hero on its place, once. The choice of the other win must be made before GameWin,
 * which hands it to the hero and its companions.
 */
namespace Vandrix;

/// <summary>The entrance, the win and the loss.</summary>
public sealed class HeroCeremony(KyBattleHeroControl control) : HeroTopic(control)
{
    private bool otherWinAnimation, m_isResetResultPosition;
    private int m_winGameRank;

    /// <summary>The hero would win with its other movement.</summary>
    public bool OtherWinAnimation => otherWinAnimation;

    /// <summary>The hero stands where the winners are shown.</summary>
    public bool IsResetResultPosition => m_isResetResultPosition;

    public override void Forget(Moment moment)
    {
        if (moment != Moment.State) return;
        m_isResetResultPosition = false;
        // Once the game has ended the choice outlives changes of state, so that the win can still
        // use it.
        if (!KyBattleController.IsGameEnded) otherWinAnimation = false;
    }

    /// <summary>Until its next state, a hero that wins does so in its other or in its usual way.</summary>
    public void ChooseWin(bool isOther) => otherWinAnimation = isOther;

    public void GameStartEvent(bool isFront)
    {
        Hero.GameStartEvent(isFront);
        Control.Companions.Tell(companion => companion.GameStart(isFront));
    }

    public void UpdateOtherWinAnimationFlagOnGameResult(int rank) => otherWinAnimation = Rule.WinsOtherwise(rank);

    public void GameWin(int rank)
    {
        // A hero may win while dead or reeling, so both are cleared before the win starts.
        Control.SetDeadState(false);
        Hero.ChangeModelLayer(KyBattleHeroControl.LAYER_ID_DEFAULT);
        Control.DisableColliderReason.Reset();
        Hero.ResetDamage();
        Hero.GameWin(rank, otherWinAnimation);
        m_winGameRank = rank;
        // Lowering this lets the next ActionGameWin place the hero again.
        m_isResetResultPosition = false;
        Rule.Win(rank);
        Control.Companions.Tell(companion => companion.GameWin(rank, otherWinAnimation));
    }

    public void GameLose()
    {
        Control.SceneObject.SetActive(false);
        Control.Companions.Tell(static companion => companion.GameLose());
    }

    public void ActionGameWin()
    {
        // The reset comes before the check, because forgetting a state lowers the flag that the
        // check reads.
        if (Hero.TrigChangeStateTag()) Control.ResetStateFlag();
        if (m_isResetResultPosition) return;
        Transform? point = KyBattleController.GetResultPoint(Hero.GroupId, m_winGameRank);
        if (point != null)
        {
            Control.Warp(point.Position, point.Rotation, updateTargetPosition: true);
            // The target moves along with the hero, so that it does not walk back to an old one.
            Control.SetTarget(point.Position, null, aIsDush: false, aSyncDash: true);
        }
        Rule.StandAsWinner(m_winGameRank);
        // This is set even when no point was found; the hero then stays where it is.
        m_isResetResultPosition = true;
        Control.Copy.GoOwnWay(true);
    }
}
