using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>
/// Writes a hero's templates. They hold what is the hero's own; what all share stands in the authored ones that they nest.
/// </summary>
internal static class HeroTemplates
{
    public static IEnumerable<MadeFile> Of(Figure figure)
    {
        string name = figure.Recipe.Name, battleModel = $"Models/{name}/{name}_00_battle", homeModel = $"Models/{name}/{name}_00_home";
        float crown = figure.Rig.At("HeadTop").Y;
        int[] held = [figure.Rig["weapon1"], figure.Rig["weapon1spin"]];
        float top = figure.Model.Vertices.Where(v => !held.Contains(v.Skin.A)).Max(static v => v.Position.Y);
        yield return Body(Begin($"figures/{name}_model").Line(1, $"+ Animator Controller={name}"), figure, name);
        yield return Model(battleModel, figure, controller: name, mesh: name);
        yield return Model(homeModel, figure, controller: $"home/{name}", mesh: $"{name}_home");
        yield return Begin($"Hero/{name}_00", $"kits/{name}/Shell")
            .Line(1, $"+ YbLinkModel template_model={battleModel}")
            .Line(
                1,
                $"+ KyBattleHeroParam m_guiNamePosOffset={Size(new(0, top + 0.2f, 0))} PreciseColliderHeight={Number(crown)} PreciseColliderRadius={Number(figure.Rig.Build.Shoulder + 0.25f)}")
            .ToFile();
        yield return Begin($"HeroHome/{name}_00_home", $"kits/{name}/HomeShell").Line(1, $"+ YbLinkModel template_model={homeModel}").ToFile();
    }

    private static MadeFile Model(string path, Figure figure, string controller, string mesh) => Body(Begin(path, $"kits/{figure.Recipe.Name}/Model")
        .Line(1, $"+ Animator Controller={controller}")
        .Line(1, $"+ KyBattleHeroAnimation m_parameter=figures/{figure.Recipe.Name}_events m_transHead=~{Rig.C}Head"), figure, mesh,
        new HeroSprings(figure.Rig));

    /// <summary>Adds the skin and the bones. The cloth is blue until somebody tells the team.</summary>
    /// <param name="springs">none for a bare model, whose cloth swings only as its clips tell</param>
    private static MadeFile Body(TreeWriter tree, Figure figure, string mesh, HeroSprings? springs = null)
    {
        springs?.WriteManager(tree);
        tree.Line(1, "Skin").Line(
            2, $"+ SkinnedMeshRenderer SharedMesh={mesh} SharedMaterials=[hero, {figure.Recipe.Name}_f] Tint={Paint.BlueTeam}");
        void Add(int bone, int level)
        {
            tree.Line(level, figure.Rig.Bones[bone].Name + At(Handover.Mirrored(figure.Rig.LocalRest(bone))));
            springs?.WriteBelow(tree, bone, level + 1);
            for (int child = 0; child < figure.Rig.Bones.Count; child++)
                if (figure.Rig.Bones[child].Parent == bone) Add(child, level + 1);
        }
        Add(0, 1);
        return tree.ToFile();
    }
}
