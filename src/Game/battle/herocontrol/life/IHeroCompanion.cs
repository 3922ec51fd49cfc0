namespace Vandrix;

/// <summary>
/// Somebody who goes along with a hero. It joins the hero's <see cref="HeroCompanions"/>, and declares those of these moments that
/// concern it.
/// </summary>
public interface IHeroCompanion
{
    void GameStart(bool isFront) { }

    /// <param name="isOther">the hero wins with its other movement</param>
    void GameWin(int rank, bool isOther) { }
    void GameLose() { }

    void SpecialAttack() { }
    void EndSpecialAttack() { }
    void Taunt() { }
    void CancelTaunt() { }

    void Jump() { }
    void CancelJump() { }

    /// <summary>The hero has been put to another place.</summary>
    void WarpAlong() { }
    void SetFallsThroughFloor(bool falls) { }

    /// <summary>Whether it moves on while nobody sees it.</summary>
    void SetAnimationUpdateAlways(bool isAlways) { }
}
