using Pimm.Game.Screens.Settings;

namespace Pimm.Gallery.Entries;

internal sealed class LiveEntry : GalleryEntry
{
    private const string Streams = """
        {"groups":[
          {"title":"Champions","list":[{"t":"Comet, fined again","url":"https://pimm.example/1"},{"t":"Moss waters the roof","url":"https://pimm.example/2"}]},
          {"title":"Learn something","list":[
            {"t":"Ticktock: mines, and when","url":"https://pimm.example/3"},{"t":"Old Lamp reads the map"},{"t":"Soup"},{"t":"More soup"}]}
        ]}
        """;

    public override string Template => "SetDetail";

    public override void Fill(SceneObject shown)
    {
        shown.Get<DraskSetDetailScript>()!.OnTap3Click();
        shown.GetBelow<DraskLiveScript>()!.SetDisplay(Streams);
    }
}
