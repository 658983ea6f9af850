-- A script reads and sends the game's own messages, and hands the kit's on.
local manager = Engine.SceneObject.Create('Network'):Add('NetworkMgr')
manager:Init()
for _, client in ipairs {manager:GetNetClient(), BKNetClient.New()} do
    assert(tostring(client.UnpackInt) ~= 'nil' and not client:IsConnected())
    client:PacketPrepare(300)
    client:PacketAddI(7, 4)
    client:PacketSend()
    assert(client:UnpackInt(4) == 0)
    XBPublicProtocol.Instance:GS2CPublic(client)
end
manager:DestroyNetClient()
