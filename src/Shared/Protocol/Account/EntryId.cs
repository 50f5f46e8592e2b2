namespace Pimm.Shared.Protocol;

/// <summary>
/// The UUID that names one entry of the last <see cref="AccountAssets"/>: a hero, an item or a worn piece of equipment. It
/// joins the entry's place in its list and its own id.
/// </summary>
public static class EntryId
{
    public static int Of(int place, int id) => place << 16 | id;

    public static int Place(int uuid) => uuid >> 16;

    public static int Id(int uuid) => uuid & 0xFFFF;
}
