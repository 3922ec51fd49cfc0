namespace Vandrix;

/// <summary>What a hero's body is asked to do; it tells its animator every frame.</summary>
public struct MoveParam
{
    /// <summary>In the body's own directions.</summary>
    public Vector3 move, addMove;
    public bool isAttack, isStan, isDown, isDead, isRebirth, isMove, isDash, isWall, isGameStart, isForcedIdle;

    /// <summary>Clears the flags and leaves the movement.</summary>
    public void ResetState() => this = new MoveParam { move = move, addMove = addMove };
}
