/*
 * Checks that fog set by code outlives an additive load but not a full one. A source placed first
 * in the list answers any name with an empty scene, so the two names need no content.
 */
using Engine.Testing;

namespace Engine.Tests.Drawing;

public sealed class SceneLookTests
{
    private sealed class Source : ISceneSource
    {
        public IReadOnlyList<SceneObject>? Build(string name) => [];
        public bool Has(string name) => Build(name) is not null;
        public int BuildIndexOf(string name) => -1;
    }

    [Test]
    public void A_scene_begins_without_the_fog_of_the_one_before_but_an_added_one_keeps_it()
    {
        using var stage = new Stage();
        var source = new Source();
        Scenes.Sources.Insert(0, source);
        // The list of sources is static, so the source is removed even when an assertion throws;
        // otherwise it would answer in later tests.
        try
        {
            (SceneLook.Fog, SceneLook.FogColor) = (true, Color.Red);
            Scenes.LoadAdditive("Stage");
            stage.Step();
            Assert.That((SceneLook.Fog, SceneLook.FogColor), Is.EqualTo((true, Color.Red)));
            Scenes.Load("Home");
            stage.Step();
            Assert.That(SceneLook.Fog, Is.False);
        }
        finally { Scenes.Sources.Remove(source); }
    }
}
