/*
 * Checks that a load still running when its stage is disposed does not call back in the next
 * stage, where the same asset can still be loaded.
 */
using Engine.Testing;

namespace Engine.Tests;

/// <summary>Loads that go on in the background.</summary>
public sealed class AssetStoreTests
{
    [Test]
    public void What_a_world_was_loading_at_its_end_arrives_in_the_next_one()
    {
        using var content = new ContentFolder(("thing.tree", "Thing"));
        int arrivals = 0;
        // The stage is disposed right after the request, so this callback must be dropped for
        // arrivals to stay 0.
        using (new Stage()) Resources.LoadAsync<SceneObject>("thing").Completed += () => arrivals++;

        using var stage = new Stage();
        AsyncStep<SceneObject?> load = Resources.LoadAsync<SceneObject>("thing");
        stage.Step(2);
        Assert.That((load.IsDone, load.Result == null ? "" : load.Result!.Name, arrivals), Is.EqualTo((true, "Thing", 0)));
    }
}
