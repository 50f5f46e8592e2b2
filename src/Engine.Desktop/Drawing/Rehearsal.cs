namespace Pimm.Engine.Desktop;

/// <summary>
/// A card makes its program when something is drawn for the first time, for each kind of picture anew. So a few specks are drawn
/// while the first screen shows, or the world's first picture would be late.
/// </summary>
internal sealed class Rehearsal(WorldPainter world)
{
    private int _played;

    /// <summary>Draws into the next kind of picture that the world will need. True when that was the window, which has lost its own by it.</summary>
    public bool Play(Settings settings)
    {
        switch (_played++)
        {
            case 0:
                Play(settings, static () => Target.BeginWindow(1, 1));
                return true;
            case 1:
                using (var picture = Target.ForWindow(1, 1))
                {
                    Play(settings, picture.Begin);
                }

                break;
        }

        return false;
    }

    private void Play(Settings settings, Action begin)
    {
        var shape = new MeshBuilder();
        shape.Box(new Vector3(0, 0.5f, 0.5f), new Vector3(0.1f), Color.White, 0, Vector2.One);
        var mesh = shape.Build();
        Material[] materials = [new(), new() { Unlit = true }, new() { SeeThrough = true }];
        var specks = Array.ConvertAll(materials, material =>
        {
            var speck = new SceneObject("Speck") { Active = false }.Add<Model>();
            (speck.Mesh, speck.Material) = (mesh, material);
            return speck;
        });
        world.Draw(Sight.FromFront(Matrix4x4.Identity), specks, 1, settings, begin);
        Array.ForEach(specks, static speck => speck.Object.Destroy());
    }
}
