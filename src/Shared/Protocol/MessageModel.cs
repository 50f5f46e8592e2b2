using ProtoBuf;
using ProtoBuf.Meta;

namespace Pimm.Shared.Protocol;

// Serializers made by the compiler know an envelope in half the time that reflection needs.
[ProtoModel]
[ProtoSerializable(typeof(CSMessage))]
[ProtoSerializable(typeof(SCMessage))]
internal sealed partial class MessageModel : TypeModel;
