using System.Numerics;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Vandrix;

namespace Game.Tests;

/// <summary>Speech balloons that lie over each other.</summary>
public sealed class BalloonTests
{
    private Stage _stage = null!;

    [SetUp] public void Begin() => _stage = new Stage();
    [TearDown] public void End() => _stage.Dispose();

    private static BoxCollider2D Box(SceneObject o, float width, float height)
    {
        BoxCollider2D box = o.AddComponent<BoxCollider2D>();
        (box.Size, box.IsTrigger) = (new Vector2(width, height), true);
        return box;
    }

    private static KyLobbyGuiBalloonAdjuster Balloon(float x, float y)
    {
        var o = new SceneObject("Balloon", typeof(RectTransform));
        o.Transform.Position = new Vector3(x, y, 0);
        KyLobbyGuiBalloonAdjuster balloon = o.AddComponent<KyLobbyGuiBalloonAdjuster>();
        (balloon.m_rect, balloon.m_collider, balloon.m_moveDuration) = ((RectTransform)o.Transform, Box(o, 100, 40), 0.1f);
        balloon.ResetAdjust();
        return balloon;
    }

    private void Adjust(float seconds, params KyLobbyGuiBalloonAdjuster[] balloons)
    {
        for (int i = 0; i < seconds * 30; i++)
        {
            _stage.Step();
            foreach (KyLobbyGuiBalloonAdjuster balloon in balloons) balloon.Adjust();
        }
    }

    private static Vector2 PlaceOf(KyLobbyGuiBalloonAdjuster balloon) => new(balloon.m_rect.Position.X, balloon.m_rect.Position.Y);

    [Test]
    public void They_part_by_the_shortest_way_stay_apart_and_go_back_when_there_is_room()
    {
        KyLobbyGuiBalloonAdjuster low = Balloon(0, 0), high = Balloon(20, 30);
        Adjust(3, low, high);
        Assert.That(PlaceOf(high).Y - PlaceOf(low).Y, Is.GreaterThanOrEqualTo(40));
        Assert.That((PlaceOf(low).X, PlaceOf(high).X), Is.EqualTo((0f, 20f)));
        high.EnableCollider(false);
        Adjust(0.3f, low);
        Assert.That(PlaceOf(low), Is.Not.EqualTo(Vector2.Zero));
        Adjust(2, low);
        Assert.That(PlaceOf(low).Length(), Is.LessThan(1));
    }

    [Test]
    public void One_between_two_others_leaves_across()
    {
        KyLobbyGuiBalloonAdjuster balloon = Balloon(0, 0);
        Balloon(-90, 5);
        Balloon(90, 5);
        Adjust(2, balloon);
        Assert.That(PlaceOf(balloon).X, Is.Zero);
        Assert.That(PlaceOf(balloon).Y, Is.LessThanOrEqualTo(-35));
    }
}
