/*
 * Lets a Monkey with a fixed seed play 400 turns in the boot scene, sparing the SceneButton
 * objects, and expects something pressable to be left; BootStage then fails the test if the stage
 * has collected errors.
 */
using Engine.Testing;
using Engine.Ui;

namespace Vandrix.Tests;

public sealed class MonkeyTests : BootStage
{
    [TestCase(1)]
    [TestCase(2)]
    public void The_boot_scene_bears_the_monkey(int seed)
    {
        Start();
        new Monkey(Stage, seed) { Spares = static o => o.GetComponent<Boot.SceneButton>() != null }.Play(400);
        Assert.That(ShownObjects.Pressable(), Is.Not.Empty);
    }
}
