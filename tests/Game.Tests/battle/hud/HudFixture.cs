using System.Numerics;

namespace Game.Tests;

/// <summary>A battle whose interface has slid in, with a finger and keys to work it.</summary>
public abstract class HudFixture
{
    /// <summary>A strike of fire, a fan of water, a heal of the tree and a guard of fire.</summary>
    protected static readonly int[] Deck = [100001, 110001, 320002, 100003];

    private Vector2 _pressedAt;

    protected BattleStage Battle { get; private set; } = null!;
    protected static KyBattlePlayer Owner => KyBattlePlayerManager.GetBattlePlayerOwner()!;
    protected static KyBattleStickInput Stick => BattleStage.Find<KyBattleStickInput>()!;

    /// <summary>The hero's range lies on the ground, and the window tells of a skill.</summary>
    protected bool IsAiming => Battle.Own.Transform.FindDeepChild("Area")!.SceneObject.ActiveSelf && KyBattleGuiSkillInfoWindow.IsOpen();

    [TearDown]
    public void Leave() => Battle?.Dispose();

    protected static RectTransform Widget(string name) => (RectTransform)KyBattleGuiController.Instance.Transform.FindDeepChild(name)!;
    protected static int Uses(int slot) => Owner.GetCardReal(slot)!.BattleCardSystem!.m_useCount;
    protected static void Down(Key key) => Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
    protected static void Up(Key key) => Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key));

    protected void Begin(BattleStage? battle = null)
    {
        Battle = battle ?? BattleStage.Trial(cards: Deck);
        Battle.Until(KyBattleDeckCardManager.IsReady, "the cards are there");
        Battle.Wait(2);
    }

    protected void Press(string widget)
    {
        _pressedAt = ScreenPoint.AreaOf(Widget(widget)).Center;
        Battle.Stage.Touch(InputKind.TouchDown, _pressedAt);
        Battle.Step();
    }

    /// <summary>In pixels from where the finger came down.</summary>
    protected void DragTo(float x, float y)
    {
        Battle.Stage.Touch(InputKind.TouchMove, _pressedAt + new Vector2(x, y));
        Battle.Step();
    }

    protected void Lift()
    {
        Battle.Stage.Touch(InputKind.TouchUp, Input.PointerPosition);
        Battle.Step();
    }

    protected void Flick(string widget, params float[] heights)
    {
        Press(widget);
        foreach (float height in heights) DragTo(0, height);
        Lift();
        Battle.Wait(1);
    }

    /// <param name="seconds">0 or less: without an end</param>
    /// <param name="hero">none: the player's</param>
    protected void Afflict(MASTER_CARD_ID effect, float seconds, KyBattleHeroControl? hero = null)
    {
        var debuff = new KyBattleObjectBuffDebuff { Id = (int)effect, Duration = seconds, UserId = Battle.Enemies[0].UserId };
        debuff.SkillParam.skillType = (int)effect;
        (hero != null ? hero : Battle.Own).Hero.AddBuffDebuff(debuff);
        Battle.Step(2);
    }
}
