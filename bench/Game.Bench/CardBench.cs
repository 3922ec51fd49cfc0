/*
 * Shows how much of a card's cost falls on its first use. For each deck, Run starts a battle,
 * attaches the painter once the hero has landed, and has Use play each slot twice in a row. Use
 * sets a dummy before the hero, strikes, and returns what Worst saw in the frames that follow. The
 * closing line gives the longest steps over both decks.
 */
using System.Diagnostics;
using System.Runtime;
using Boot;
using Engine;
using Engine.Bench;
using Engine.Desktop;
using Engine.Testing;
using Game.Tests;
using Vandrix;

namespace Game.Bench;

/// <summary>The worst frames of a drawn trial at the first use of each kind of card, and at the second.</summary>
internal static class CardBench
{
    private const int Width = 540, Height = 960, FramesOfACard = 75;

    private static readonly int[][] s_decks = [[100001, 200001, 300001, 100002], [200002, 100003, 300002, 400001]];

    public static void Run()
    {
        using var stage = new BattleStage(Width, Height);
        using var window = new SdlWindow("Benchmark", Width, Height, isOffscreen: true);
        Application.Machine = window;
        // One painter serves both decks, so what it has built up for the first is still there for
        // the second; it is detached while the next battle starts.
        var painter = new GlPainter(window.Gl) { IsWarmingUp = true };
        (double first, double second) = (0, 0);
        foreach (int[] deck in s_decks)
        {
            stage.Start(new DirectBattle(null) { Hero = "an00", Cards = deck, Seed = 1 });
            stage.Until(() => stage.Own.CanSkillAttack(), "the hero has landed");
            Pictures.Painter = painter;
            // The result is dropped on purpose: the first drawing of the scene would otherwise be
            // charged to the first card.
            Worst(window, FramesOfACard);
            for (int slot = 0; slot < deck.Length; slot++)
            {
                (Frame one, Frame two) = (Use(stage, window, slot), Use(stage, window, slot));
                Console.WriteLine($"{deck[slot]}: first {one}; second {two}");
                (first, second) = (Math.Max(first, one.Step), Math.Max(second, two.Step));
            }
            Pictures.Painter = null;
        }
        Application.Machine = new NoMachine();
        Console.WriteLine($"first_step_ms={first:0.0} second_step_ms={second:0.0}");
        foreach (string error in LoggedErrors.Take()) Console.Error.WriteLine(error);
    }

    private static Frame Use(BattleStage stage, SdlWindow window, int slot)
    {
        stage.Until(() => stage.Own.CanSkillAttack(), "the hero is free");
        // The slot also picks the enemy, so the stage needs at least as many enemies as the deck
        // has cards.
        KyBattleHeroControl dummy = stage.Enemies[slot];
        stage.PlaceBefore(dummy, stage.Own, 2.5f);
        if (!stage.Own.SkillAttack(slot)) throw new InvalidOperationException("The card was refused.");
        // The clock starts after the attack is accepted, so the call to SkillAttack itself is not
        // in the figures.
        Frame worst = Worst(window, FramesOfACard);
        // Moves the dummy away again, so that it does not stand close by when the next slot is
        // used.
        stage.PlaceBefore(dummy, stage.Own, 12);
        return worst;
    }

    /// <summary>Each figure is the worst of its own.</summary>
    private static Frame Worst(SdlWindow window, int frames)
    {
        Frame worst = default;
        for (int i = 0; i < Measure.AtMost(frames); i++)
        {
            TimeSpan compiled = JitInfo.GetCompilationTime(currentThread: true);
            long start = Stopwatch.GetTimestamp();
            Loop.Step(Stage.Frame);
            double step = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            Pictures.DrawFrame();
            Loop.EndFrame();
            double drawing = Stopwatch.GetElapsedTime(start).TotalMilliseconds - step;
            // This time is already contained in step and drawing, and is not to be added to them.
            double compiling = (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds;
            // Stands outside the clock, so drawing is the processor's share only; waiting here
            // keeps this frame's graphics work from delaying the next one.
            window.Gl.Finish();
            worst = new Frame(Math.Max(worst.Step, step), Math.Max(worst.Drawing, drawing), Math.Max(worst.Compiling, compiling));
        }
        return worst;
    }

    private readonly record struct Frame(double Step, double Drawing, double Compiling)
    {
        public override string ToString() => $"step {Step:0.0} ms, drawing {Drawing:0.0}, compiling code {Compiling:0.0}";
    }
}
