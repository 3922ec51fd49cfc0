/*
 * Checks the strips that trails and lines add to a render list. Draw asks a renderer directly, so
 * a line needs no frame, while a trail gathers its points as the stage steps.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class TrailTests
{
    private static RenderList Draw(Renderer renderer)
    {
        var list = new RenderList();
        renderer.AddTo(list);
        return list;
    }

    [Test]
    public void A_trail_follows_for_its_time_and_time_0_clears_it_for_good()
    {
        using var stage = new Stage();
        TrailRenderer trail = new SceneObject("trail").AddComponent<TrailRenderer>();
        trail.SharedMaterial = new Material(Shader.Stage);
        trail.Time = 0.5f;
        for (int i = 0; i < 30; i++)
        {
            trail.Transform.Position += Vector3.UnitX;
            stage.Step();
        }
        // The object moves 1 in each frame and 0.5 s is 15 frames, so after 30 frames the strip
        // reaches from 30 back to 15.
        float[] places = [.. Draw(trail).StripPoints.ToArray().Select(static p => p.Position.X)];
        Assert.That((places.Min(), places.Max()), Is.EqualTo((15f, 30f)));
        trail.Time = 0;
        trail.Transform.Position = new Vector3(0, 100, 0);
        // The step with time 0 has to come before the time is raised again: it drops the old
        // points, so no strip leads from height 0 up to 100.
        stage.Step();
        trail.Time = 0.5f;
        trail.Transform.Position += Vector3.UnitX;
        stage.Step();
        trail.Transform.Position += Vector3.UnitX;
        stage.Step();
        Assert.That(Draw(trail).StripPoints.ToArray().Select(static p => p.Position.Y).Distinct(), Is.EqualTo(new[] { 100f }));
        trail.Emitting = false;
        // 20 frames are more than the 15 that a point lasts, so nothing is left to draw.
        stage.Step(20);
        Assert.That(Draw(trail).Items.Length, Is.Zero);
    }

    [Test]
    public void A_line_lies_in_the_world_or_moves_with_its_object()
    {
        using var stage = new Stage();
        LineRenderer line = new SceneObject("line").AddComponent<LineRenderer>();
        line.SharedMaterial = new Material(Shader.Stage);
        line.Transform.Position = new Vector3(5, 0, 0);
        line.SetPositions([Vector3.Zero, Vector3.UnitZ]);
        // Points lie in the world unless WorldSpace is switched off, so the object's place at 5
        // counts only afterwards.
        Assert.That(Draw(line).StripPoints[1].Position.X, Is.Zero);
        line.WorldSpace = false;
        Assert.That(Draw(line).StripPoints[1].Position.X, Is.EqualTo(5f));
        line.SetPositions([Vector3.One, Vector3.One]);
        Assert.That(Draw(line).Items.Length, Is.Zero, "a line without a length shows nothing");
    }
}
