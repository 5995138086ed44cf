/*
 * Signs in to a locally running app, scrolls the basic tables page to its hoverable rows and saves
 * one picture of that view under /tmp.
 */
import { chromium } from '@playwright/test';import {signIn} from '/tmp/lib.mjs';
const B='http://localhost:4331';
const b=await chromium.launch({executablePath:'/usr/bin/chromium',args:['--no-sandbox']});
const p=await b.newPage({viewport:{width:1280,height:800}});
await signIn(p,B);
await p.goto(B+'/table/tables-basic');await p.getByText('Hoverable Rows',{exact:true}).scrollIntoViewIfNeeded();await p.mouse.wheel(0,400);await p.waitForTimeout(600);
await p.screenshot({path:'/tmp/ls/t3.png'});await b.close();
