using minigame;

namespace Game.Tests;

/// <summary>Plays the jump game: it jumps when a wall comes near, and again in the air if the wall is too high.</summary>
/// <param name="sight">how far ahead it jumps, in the stage's units</param>
/// <param name="slips">how often of a hundred walls it jumps only a moment after the wall has met the hero</param>
internal sealed class JumpPlayer(ConsoleStage stage, KyMiniGameZaveVurade game, float sight, int slips, int seed)
{
    /// <summary>Between the middle of the hero and a wall that pushes it.</summary>
    private const float TouchingReach = 21;
    private const int StartledFrames = 8;

    private readonly Random _random = new(seed);
    private KyMiniGameZaveVuradeBlock? _seen;
    private float _reach;
    private int _held, _rest, _startled;

    /// <summary>Plays one game.</summary>
    /// <returns>how many seconds it lasted</returns>
    public float Play(float longest)
    {
        stage.Press(BTN_FLG.START);
        int frames = 0;
        for (; game.CurrentState == KyMiniGameZaveVurade.State.Game && frames < longest * 30; frames++) Step();
        ConsoleStage.Body.OnReleaseButton(2);
        return frames / 30f;
    }

    private void Step()
    {
        if (_held > 0 && --_held == 0)
        {
            ConsoleStage.Body.OnReleaseButton(2);
            _rest = 4;
        }
        else if (_held == 0 && --_rest <= 0 && WantsJump())
        {
            ConsoleStage.Body.OnPressButton(2);
            _held = 6;
        }
        stage.Stage.Step();
    }

    private bool WantsJump()
    {
        Vector2 hero = ((RectTransform)game.m_hero.Transform).AnchoredPosition;
        KyMiniGameZaveVuradeBlock? next = null;
        foreach (KyMiniGameZaveVuradeBlock block in game.m_StageRootTrans.GetComponentsInChildren<KyMiniGameZaveVuradeBlock>())
        {
            var area = (RectTransform)block.Transform;
            bool isInTheWay = area.AnchoredPosition.Y < hero.Y + 80 && area.AnchoredPosition.Y + area.SizeDelta.Y > hero.Y + 4;
            if (isInTheWay && block.PosX + area.SizeDelta.X > hero.X && (next == null || block.PosX < next!.PosX)) next = block;
        }
        if (next == null) return false;
        if (next != _seen)
        {
            _seen = next;
            _reach = _random.Next(100) < slips ? TouchingReach : sight * (0.8f + _random.NextSingle() * 0.4f);
        }
        if (next!.PosX - hero.X >= _reach) return false;
        if (_reach > TouchingReach || ++_startled < StartledFrames) return _reach > TouchingReach;
        _startled = 0;
        return true;
    }
}
