using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>
/// Writes a hero's templates. They hold what is the hero's own; what all share stands in the authored ones that they nest.
/// </summary>
internal static class HeroTemplates
{
    public static IEnumerable<MadeFile> Of(Figure figure, IEnumerable<Costume> costumes)
    {
        string name = figure.Recipe.Name;
        MadeFile bare = Body(Begin($"figures/{name}_model").Line(1, $"+ Animator Controller={name}"), figure, name);
        return [bare, .. costumes.SelectMany(costume => Of(figure, costume))];
    }

    private static IEnumerable<MadeFile> Of(Figure figure, Costume costume)
    {
        string name = figure.Recipe.Name, look = $"{name}_{costume.Number:00}";
        string battleModel = $"Models/{name}/{look}_battle", homeModel = $"Models/{name}/{look}_home";
        float crown = figure.Rig.At("HeadTop").Y;
        float top = figure.Model.Vertices.Where(v => !figure.Rig.IsHeld(v.Skin.A) && figure.Shows(v.Skin.A)).Max(static v => v.Position.Y);
        yield return Model(battleModel, figure, controller: name, mesh: costume.MeshName(name));
        yield return Model(homeModel, figure, controller: $"home/{name}", mesh: costume.MeshName($"{name}_home"));
        yield return Begin($"Hero/{look}", $"kits/{name}/Shell")
            .Line(1, $"+ YbLinkModel template_model={battleModel}")
            .Line(1, $"+ KyBattleHeroParam m_guiNamePosOffset={Size(new(0, top + 0.2f, 0))}")
            .Line(3, $"PreciseColliderHeight = {Number(crown)}")
            .Line(3, $"PreciseColliderRadius = {Number(figure.Rig.Build.Shoulder + 0.25f)}")
            .ToFile();
        yield return Begin($"HeroHome/{look}_home", $"kits/{name}/HomeShell").Line(1, $"+ YbLinkModel template_model={homeModel}").ToFile();
    }

    private static MadeFile Model(string path, Figure figure, string controller, string mesh) => Body(
        Begin(path, $"kits/{figure.Recipe.Name}/Model")
            .Line(1, $"+ Animator Controller={controller}")
            .Line(1, $"+ KyBattleHeroAnimation m_parameter=figures/{figure.Recipe.Name}_events m_transHead=~{Rig.C}Head"),
        figure,
        mesh,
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
            string size = figure.Hidden.Contains(bone) ? " scale 0" : "";
            tree.Line(level, figure.Rig.Bones[bone].Name + At(Handover.Mirrored(figure.Rig.LocalRest(bone))) + size);
            springs?.WriteBelow(tree, bone, level + 1);
            for (int child = 0; child < figure.Rig.Bones.Count; child++)
                if (figure.Rig.Bones[child].Parent == bone) Add(child, level + 1);
        }
        Add(0, 1);
        return tree.ToFile();
    }
}
